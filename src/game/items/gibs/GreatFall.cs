namespace Cindervale;

/// <summary>
/// One of the great falls like a great one, in the last two beats of <see cref="GreatEnd"/>: he rears up, larger and slower, hangs there, and is thrown down, away from whoever has slain him,
/// and lies there with all that he had on him. He is dead all the while, and nobody's body any more: it is his pieces that go that way together, so nothing of it hurts, blocks or
/// can be struck.
/// </summary>
public sealed class GreatFall
{
    /// <summary>Seconds after the stop of his <see cref="Triumph"/>.</summary>
    internal const float Lasts = 0.6f;

    private const float RearsUpFor = 0.44f; // seconds; then he comes down
    private const float RearsUpBy = 1.3f, LeastRise = 0.35f; // units; he is a light, and no rock hides him
    private const float Swells = 1.25f; // times his size
    private const float Trembles = 0.05f, TremblesFast = 80f; // units, and radians a second
    private const float LiesAt = 84f, LeastTurn = 20f; // degrees
    private const float Staggers = 0.6f; // units, from where the blow has thrown him
    private const float DeepestFloor = 5f; // units
    private const float ShareThatRests = 0.4f; // of the smaller side of a part, around its middle: the rest sinks into the ash
    private const float DeepStep = 1f, FarthestLedge = 1.6f, NextLook = 0.4f, OntoLedge = 0.3f; // units: he doesn't fall off what he stood on, out of the picture
    private const float Chest = 0.6f, HalfAHead = 1f; // units, the first one above the floor
    private const int HighestOrder = 32766;

    private readonly List<(Gib_BodyPart Piece, SceneObject Joint)> pieces = [];
    private Creature slain = null!;
    private Vector2 feet;
    private float height, rises; // units: of his feet above the floor, and how far he will rear up
    private float turnsBy; // degrees, counter-clockwise
    private bool hasLanded;

    /// <summary>Where he kneels.</summary>
    internal Vector2 Floor => feet.PlusY(-height);

    /// <summary>He goes down before all but heroes, who step out of his way, and no end of a corridor hides him.</summary>
    internal SortingLayer SeenIn { get; private set; }

    /// <summary>East is positive.</summary>
    internal float Way { get; private set; }

    /// <summary>False for whoever bursts at once.</summary>
    internal static bool IsOf(Creature slain) => app.options.blood.IsEnabled
        && slain is { IsElite: true, BelongsToAPlayer: false, IsAboutToBurst: false, body: { IsBloat: false, profile.IsFlyer: false, bloodType: not BloodType.Mechanical } };

    internal void Take(Gib gib, SceneObject joint)
    {
        if (gib is Gib_BodyPart piece)
            pieces.Add((piece, joint));
    }

    /// <summary>His figure isn't seen any more, so it can show each piece its way.</summary>
    /// <param name="body">Still stands.</param>
    /// <param name="fromX">He falls away from there.</param>
    internal void Begin(CreatureBody body, float fromX)
    {
        var puppet = body.puppet!;
        slain = body.creature;
        SeenIn = body.FightsInWayOut ? SortingLayers.FoesInDarkness : SortingLayers.MarksOfFoes;
        Way = body.Object.Position.X >= fromX ? 1f : -1f;
        if (body.creature.lastHit is { itemID: InventoryItemID.Weapon_Bow, factionID: FactionID.Light } arrow) // the last one, too
            body.motion.KeepArrow(new Vector2(Way, 0f), arrow.elementID);
        body.motion.PutOutFire();
        KeepWhatIsOnHim(puppet);
        feet = body.ColliderBottomWorldPosition;
        float toLedge = WayToLedge();
        feet.X += toLedge;
        height = DropAt(feet);
        var reels = body.motion.ReelsForTheLastTime(fromX);
        var middle = puppet[PuppetPart.Torso] ?? puppet.Body;
        float stood = middle.Position.X;
        game.greatEnd.Place = middle.Position;
        puppet.Show(reels);
        float staggers = Math.Clamp(RoomBehind(DeepestFloor), 0f, Staggers);
        if (DropAt(feet.PlusX(Way * staggers)) > height + DeepStep)
            staggers = 0f;
        var step = new Vector2(stood - middle.Position.X + toLedge + Way * staggers, 0f);
        foreach (var (piece, joint) in pieces)
            piece.GoDown(this, joint.Position + step, joint.Angle);
        feet.X += step.X - toLedge;
        game.greatDuel.ShowFloor(Floor);
        float tall = MathF.Max(Chest, (body.Face ?? body.ColliderBounds).Max.Y - feet.Y);
        float turn = MathF.Min(LiesAt, MathF.Asin(Math.Clamp(RoomBehind(tall) / tall, 0f, 1f)) * 180f / MathF.PI) - MathF.Abs(reels.Lean);
        bool hasRoom = turn > LeastTurn;
        turnsBy = hasRoom ? -Way * turn : 0f;
        float free = Physics.LineCast(feet.PlusY(Chest), feet.PlusY(tall + RearsUpBy), Layer.Block_Bitmask).First?.Point.Y - feet.Y - tall ?? RearsUpBy;
        rises = Math.Clamp(free, LeastRise, RearsUpBy);
        puppet.Show(hasRoom ? body.motion.GoesDownForGood(reels) : body.motion.SinksAgainstWall(reels));
        foreach (var (piece, joint) in pieces)
        {
            var seen = joint == body.headRenderer?.Object && body.Face is { } face ? face : joint.Get<Sprite>()?.WorldBounds ?? Box.Around(joint.Position, default);
            piece.EndOnKnees(joint.Position + step, joint.Angle, seen.Centre + step - feet, MathF.Min(seen.Size.X, seen.Size.Y) * ShareThatRests);
        }

        puppet.Show(puppet.Rest);
        pieces.Clear();
    }

    /// <returns>Units down to the floor.</returns>
    private static float DropAt(Vector2 place) =>
        place.Y - (Physics.LineCast(place.PlusY(0.1f), place.PlusY(-DeepestFloor), Layer.Block_Bitmask).First?.Point.Y ?? place.Y - DeepestFloor);

    /// <returns>Units to the east, to the edge from which the last blow has thrown him.</returns>
    private float WayToLedge()
    {
        float here = DropAt(feet);
        for (float away = NextLook; here > DeepStep && away <= FarthestLedge; away += NextLook)
        {
            for (float side = Way; side != 0f; side = side == Way ? -Way : 0f)
            {
                var there = feet.PlusX(side * away);
                if (DropAt(there) < here - DeepStep && !Physics.LineCast(feet.PlusY(Chest), there.PlusY(Chest), Layer.Block_Bitmask).Any)
                    return side * (away + OntoLedge);
            }
        }

        return 0f;
    }

    /// <returns>Units until his head would be in a wall.</returns>
    private float RoomBehind(float farthest)
    {
        var chest = Floor.PlusY(Chest);
        return Physics.LineCast(chest, chest.PlusX(Way * (farthest + HalfAHead)), Layer.Block_Bitmask).First is { } wall
            ? MathF.Abs(wall.Point.X - chest.X) - HalfAHead : farthest;
    }

    /// <summary>The arrows in him, his open mouth, his collar, and whatever else of him is no piece of its own; and each part lies before the others as it did on him.</summary>
    private void KeepWhatIsOnHim(Puppet puppet)
    {
        if (pieces.Count == 0)
            return;
        int order = pieces[0].Piece.spriteRenderer.SortingOrder;
        var figure = new List<Sprite>();
        puppet.Object.GetAllBelow(figure, alsoInactive: false);
        foreach (var sprite in figure)
        {
            if (!sprite.Enabled || sprite.Picture == null || sprite.Blend != Blend.Normal || sprite.SortingLayer != SortingLayers.Creatures)
                continue;
            var (owner, isPiece) = OwnerOf(sprite.Object, puppet);
            int ownOrder = Math.Min(order + sprite.SortingOrder, HighestOrder);
            if (isPiece)
                owner.spriteRenderer.SortingOrder = ownOrder;
            else
                OnPiece.Hang(sprite, owner, ownOrder);
        }
    }

    private (Gib_BodyPart Piece, bool IsItself) OwnerOf(SceneObject part, Puppet puppet)
    {
        for (var above = part; above != null && above != puppet.Object; above = above.Parent)
        {
            foreach (var (piece, joint) in pieces)
            {
                if (joint == above)
                    return (piece, above == part);
            }
        }

        foreach (var (piece, joint) in pieces)
        {
            if (joint == puppet[PuppetPart.Torso])
                return (piece, false);
        }

        return (pieces[0].Piece, false);
    }

    /// <param name="seconds">Since he began to fall.</param>
    /// <param name="stood">Where the piece was then.</param>
    /// <param name="reeled">Where it is thrown.</param>
    /// <param name="knelt">Where it is when he kneels.</param>
    /// <param name="middle">Of what is seen of it then, from his feet.</param>
    /// <param name="radius">With which it rests on the floor.</param>
    internal (Vector2 Position, float Angle, float Size) PlaceOf(
        float seconds, (Vector2 At, float Angle) stood, (Vector2 At, float Angle) reeled, (Vector2 At, float Angle) knelt, Vector2 middle, float radius)
    {
        float up = Math.Clamp(seconds / RearsUpFor, 0f, 1f), down = Math.Clamp((seconds - RearsUpFor) / (Lasts - RearsUpFor), 0f, 1f);
        up = 1f - (1f - up) * (1f - up); // slower and slower
        down *= down;
        var (from, to, share) = down > 0f ? (reeled, knelt, down) : (stood, reeled, up);
        float turn = MathF.IEEERemainder(to.Angle - from.Angle, 360f);
        float size = float.Lerp(1f, Swells, up * (1f - down)), trembles = Trembles * up * (1f - down) * MathF.Sin(seconds * TremblesFast);
        var at = feet + Rotated(Vector2.Lerp(from.At, to.At, share) - feet, turnsBy * down) * size;
        at += new Vector2(trembles, Lift(middle, radius, turnsBy * down) * down + float.Lerp(rises * up, -height, down));
        return (at, from.Angle + turn * share + turnsBy * down, size);
    }

    /// <summary>Nothing of him falls through the floor.</summary>
    private static float Lift(Vector2 middle, float radius, float angle) =>
        MathF.Max(0f, radius - Rotated(middle, angle).Y - MathF.Max(0f, radius - middle.Y));

    private static Vector2 Rotated(Vector2 way, float angle) => Vector2.Transform(way, Matrix3x2.CreateRotation(angle * MathF.PI / 180f));

    /// <summary>The first piece that lies there tells it for all.</summary>
    internal void Land(Vector2 at)
    {
        if (hasLanded)
            return;
        hasLanded = true;
        game.greatEnd.ComeDown(slain, Floor with { X = at.X });
        game.PlayGoreSound_OnHit(Blow.PitchOfLast);
        game.PlayGoreSound_OnDeath();
    }
}

/// <summary>What somebody had on him when he fell stays on that piece of him until it is gone, and has its light.</summary>
internal sealed class OnPiece : CinderBehaviour
{
    private Sprite piece = null!, look = null!;
    private Color tint;

    /// <param name="sprite">Of the figure, as it is seen now.</param>
    /// <param name="owner">Is still where it was on him.</param>
    /// <param name="order">Among all his pieces.</param>
    internal static void Hang(Sprite sprite, Gib_BodyPart owner, int order)
    {
        var piece = owner.spriteRenderer;
        var thing = new SceneObject("on it", piece.Object) { Position = sprite.Object.Position, WorldScale = sprite.Object.WorldScale, Angle = sprite.Object.Angle };
        var look = thing.Add(new Sprite { Picture = sprite.Picture, FlipX = sprite.FlipX, SortingLayer = piece.SortingLayer, SortingOrder = order, Flash = piece.Flash });
        thing.Add(new OnPiece { piece = piece, look = look, tint = sprite.Tint }).Late();
    }

    public override void Late()
    {
        var light = piece.Tint;
        look.Tint = new Color(tint.R * light.R, tint.G * light.G, tint.B * light.B, tint.A * light.A);
        look.Flash = piece.Flash;
        look.SortingLayer = piece.SortingLayer;
    }
}
