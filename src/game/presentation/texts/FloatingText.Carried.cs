namespace Cindervale;

// What somebody loses hangs at him and goes with him: wherever he leaps or is thrown, it is his. Heroes have it beside them, foes over their heads. The name of whoever
// has slain a hero stands below that one's feet.
public sealed partial class FloatingText
{
    private const float ReadByLoser = 0.6f; // seconds: he looks at his foe
    private const float Haste = 16f; // of the way to his other side, in a second
    private const float HalfAShot = 0.3f; // units
    private const float BetweenNumbers = 0.15f; // units: "-19" beside "-20" is not "-1920"
    private const float BesideEars = 0.3f; // units: a hero stands before it, and "-66" behind his ear is "-6"
    private const float AlphaOnHeroes = 0.5f, AlphaOfFoesOnHeroes = 0.2f; // between two who stand close, in a corner

    private static readonly Vector2 air = new(0.42f, 0.32f); // units: fur, ears and tail stand out

    /// <summary>Where it hangs if there is room: away from what has struck him, on the stone below him, above him, and only then where the fight is.</summary>
    private static readonly Vector2[] sides = [new(-1f, 0f), new(0f, -1f), new(0f, 1f), new(1f, 0f)];

    /// <summary>Of one of the great: over his bar, or over what is written there already, and never on his face.</summary>
    private static readonly Vector2[] sidesOfGreat = [new(-0.35f, 1f), new(0.35f, 1f), new(-0.35f, 1.35f), new(0.35f, 1.35f), new(-1f, 0.7f), new(1f, 0.7f), new(0f, -1f)];

    /// <summary>While he threatens, his weapon is over him. His horns stand out.</summary>
    private static readonly Vector2[] besideRaisedWeapon = [new(-1.5f, 0.2f), new(1.5f, 0.2f), new(-1.5f, -0.3f), new(1.5f, -0.3f), new(0f, -1f)];

    private static readonly Vector2 onFoe = new(0f, -0.35f); // below his face
    private static readonly Vector2 overGreat = new(0f, 1.35f);
    private static readonly float[] columns = [0f, -0.8f, 0.8f]; // above a foe, and beside whoever leaps over him
    private const float HighestAboveHeap = 2.4f, StepAboveHeap = 0.35f; // of himself, as all sides are

    private static readonly Vector2 airOfFoe = new(0.1f, 0.12f); // units
    private static readonly Vector2 rises = new(0f, -0.4f); // units: out of his head

    private CreatureBody? bearer;
    private Vector2 side; // of him
    private Vector2 late; // units that are left of the way to it
    private bool changesSide;
    private Vector2 home; // where it should be, in the world

    /// <summary>It is always written: whoever strikes or is struck must know what it was worth.</summary>
    public void BeginBeside(CreatureBody body)
    {
        (bearer, velocity, size, givesWay) = (body, Vector2.Zero, SizeInPicture, false);
        begun = changed = Clock.Time;
        alpha = 1f;
        side = FindSide(otherwise: IsOfFoe ? PlaceOverHead : sides[1]);
        (late, changesSide) = (IsOfFoe ? rises : Vector2.Zero, false);
        Appear();
    }

    /// <summary>The next one hangs there.</summary>
    public bool IsLeftAt(CreatureBody body) => givesWay && bearer == body;

    private bool IsOfFoe => profile.isBlow && bearer is { BelongsToAPlayer: false };
    private bool IsOfGreat => IsOfFoe && bearer is { eliteHealthbar.IsRunning: true };

    /// <summary>Of a foe: right over his head, or as far above it as others and their numbers leave room. While there is none it lies on him.</summary>
    private Vector2 PlaceOverHead
    {
        get
        {
            foreach (float aside in columns)
            {
                for (float up = IsOfGreat ? overGreat.Y : 1f; up < HighestAboveHeap; up += StepAboveHeap)
                {
                    if (IsFree(new Vector2(aside, up)))
                        return new Vector2(aside, up);
                }
            }

            return !IsOfGreat ? onFoe : game.floatingTextFactory.TakenNow.CoversHero(WordsAt(PlaceAt(overGreat))) ? -Vector2.UnitY : overGreat;
        }
    }

    private void GoWithBearer(Camera camera)
    {
        late *= MathF.Exp(-Haste * Clock.Delta);
        if (bearer!.Exists() && bearer.Object.ActiveInTree)
        {
            if (IsOfFoe ? side == onFoe || HidesAnybody(side) || TouchesOlder(PlaceAt(side)) : !IsFree(side))
            {
                var before = PlaceAt(side);
                side = FindSide(otherwise: IsOfFoe ? PlaceOverHead : side);
                late += (before - PlaceAt(side)) / camera.PixelsPerUnit;
                changesSide = true;
            }

            home = camera.ToWorld(PlaceAt(side));
        }

        var taken = game.floatingTextFactory.TakenNow;
        if (IsOfFoe)
            home += taken.WayOffHeroes(WordsAt(camera.ToPixel(home))) / camera.PixelsPerUnit; // whoever strikes or has slain him often comes there
        if (late != Vector2.Zero && WordsAt(camera.ToPixel(home + late)) is var words && (taken.CoversHero(words) || changesSide && taken.CoversFoe(words) || TouchesOlder(camera.ToPixel(home + late))))
            late = Vector2.Zero; // it takes no way that leads over a hero, or over the face of a foe
        position = home + late;
        Object.Position = camera.ToPixel(position);
        if (state != FloatingTextState.FadingOut)
            alpha = taken.CoversHero(WordsAt(Object.Position)) ? IsOfFoe ? AlphaOfFoesOnHeroes : AlphaOnHeroes : 1f;
        (goal, reach) = (home, halfSize * size / camera.PixelsPerUnit);
    }

    /// <summary>Whoever they belong to was thrown there. The newer one goes elsewhere.</summary>
    /// <param name="place">In pixels.</param>
    private bool TouchesOlder(Vector2 place)
    {
        var words = WordsAt(place);
        var room = new Box(Camera.Main!.ToWorld(words.Min), Camera.Main.ToWorld(words.Max)).Enlarged(BetweenNumbers);
        foreach (var other in game.floatingTextFactory.currentFloatingTexts)
        {
            if (other == this)
                return false;
            if (other.bearer != bearer && other is { givesWay: false, IsMinor: false } && other.Room.Overlaps(room))
                return true;
        }

        return false;
    }

    /// <summary>In pixels, as he is seen.</summary>
    private Vector2 PlaceAt(Vector2 where)
    {
        var camera = Camera.Main!;
        var (figure, air) = IsOfFoe ? (TakenPlaces.RoomOf(bearer!), airOfFoe) : (bearer!.ColliderBounds, FloatingText.air);
        float thrown = IsOfFoe ? 0f : bearer!.motion.WayOfHead;
        var way = IsOfFoe ? Vector2.Zero : bearer!.glider.Way.PlusX(where.X * thrown > 0f ? thrown : 0f); // or it would lie on his face
        return camera.ToPixel(figure.Centre + way + where * (figure.Size * 0.5f + air)) + where * halfSize * size;
    }

    /// <summary>At the height of its pop.</summary>
    private Box WordsAt(Vector2 place) => new(place - halfSize * (size * Largest), place + halfSize * (size * Largest));

    private Vector2 FindSide(Vector2 otherwise)
    {
        if (!profile.isBlow)
            return -Vector2.UnitY;
        if (IsOfFoe && !IsOfGreat)
            return PlaceOverHead;
        foreach (var one in !IsOfGreat ? sides : bearer!.tell is { Threatens: true } or { StrikesStill: true } ? besideRaisedWeapon : sidesOfGreat)
        {
            var where = Cause.X > bearer!.CenterPointPosition.X ? one : one with { X = -one.X };
            if (IsFree(where))
                return where;
        }

        return otherwise;
    }

    private bool IsFree(Vector2 where)
    {
        var words = WordsAt(PlaceAt(where));
        var room = new Box(Camera.Main!.ToWorld(words.Min), Camera.Main.ToWorld(words.Max));
        var taken = game.floatingTextFactory.TakenNow;
        if (IsOfFoe)
        {
            return !taken.CoversFigureOfOther(words, Victim) && !taken.CoversAnything(words) && !IsWrittenIn(room)
                && !taken.CoversHero(words.Enlarged(BesideEars * Camera.Main.PixelsPerUnit));
        }

        return !taken.CoversFigure(words) && !taken.CoversHero(words) && !taken.IsLost(words) && !IsWrittenIn(room)
            && !game.dungeonRoom.HurtsHeroesIn(room.Enlarged(HalfAShot), alsoWhatWaits: false);
    }

    /// <summary>Only then it leaves the place that it has found: who reads a number doesn't want to look for it.</summary>
    private bool HidesAnybody(Vector2 where) =>
        WordsAt(PlaceAt(where)) is var words && game.floatingTextFactory.TakenNow is var taken && (taken.CoversAnyone(words) || taken.IsLost(words));

    /// <summary>What else is read there. His own last number ends now.</summary>
    private bool IsWrittenIn(in Box room)
    {
        foreach (var other in game.floatingTextFactory.currentFloatingTexts)
        {
            if (other.bearer != bearer && !other.givesWay && !other.IsMinor && other.Room.Enlarged(BetweenNumbers).Overlaps(room))
                return true;
        }

        return false;
    }
}
