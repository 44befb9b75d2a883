namespace Cindervale;

// What a hero loses hangs beside him and goes with him: wherever he leaps, it is his. The name of whoever has slain him stands below that one's feet.
public sealed partial class FloatingText
{
    private const float ReadByLoser = 0.6f; // seconds: he looks at his foe
    private const float Haste = 16f; // of the way to his other side, in a second
    private const float HalfAShot = 0.3f; // units
    private const float AlphaOnHeroes = 0.5f; // between two who stand close, in a corner

    private static readonly Vector2 air = new(0.55f, 0.35f); // units: fur, ears and tail stand out

    /// <summary>Where it hangs if there is room: away from what has struck him, on the stone below him, above him, and only then where the fight is.</summary>
    private static readonly Vector2[] sides = [new(-1f, 0f), new(0f, -1f), new(0f, 1f), new(1f, 0f)];

    private CreatureBody? bearer;
    private Vector2 side; // of him
    private Vector2 late; // pixels that are left of the way to it

    /// <summary>It is always written: he must know what it has cost him.</summary>
    public void BeginBeside(CreatureBody body)
    {
        (bearer, velocity, size, givesWay, late) = (body, Vector2.Zero, SizeInPicture, false, Vector2.Zero);
        began = changed = Clock.Time;
        alpha = 1f;
        side = FindSide(otherwise: sides[1]);
        Appear();
    }

    private void GoWithBearer(Camera camera)
    {
        if (bearer!.Exists() && bearer.Object.ActiveInTree)
        {
            if (!IsFree(side))
            {
                var before = PlaceAt(side);
                side = FindSide(otherwise: side);
                late += before - PlaceAt(side);
            }

            var taken = game.floatingTextFactory.TakenNow;
            late *= MathF.Exp(-Haste * Clock.Delta);
            if (late != Vector2.Zero && taken.CoversHero(WordsAt(PlaceAt(side) + late)))
                late = Vector2.Zero; // it takes no way that leads over him or a friend
            var place = PlaceAt(side) + late;
            position = camera.ToWorld(place);
            if (state != FloatingTextState.FadingOut)
                alpha = taken.CoversHero(WordsAt(place)) ? AlphaOnHeroes : 1f;
        }

        (goal, reach) = (position, halfSize * size / camera.PixelsPerUnit);
        Object.Position = camera.ToPixel(position);
    }

    /// <summary>In pixels, as he is seen.</summary>
    private Vector2 PlaceAt(Vector2 where)
    {
        var camera = Camera.Main!;
        var room = bearer!.ColliderBounds.Size * 0.5f + air;
        return camera.ToPixel(bearer.CenterPointPosition + bearer.glider.Way + where * room) + where * halfSize * size;
    }

    /// <summary>At the height of its pop.</summary>
    private Box WordsAt(Vector2 place) => new(place - halfSize * (size * Largest), place + halfSize * (size * Largest));

    private Vector2 FindSide(Vector2 otherwise)
    {
        if (!profile.isBlow)
            return -Vector2.UnitY;
        foreach (var one in sides)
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
        return !taken.CoversFigure(words) && !taken.CoversHero(words) && !taken.IsLost(words) && !IsWrittenIn(room)
            && !game.dungeonRoom.HurtsHeroesIn(room.Enlarged(HalfAShot), alsoWhatWaits: false);
    }

    /// <summary>What else is read there. His own last number ends now.</summary>
    private bool IsWrittenIn(in Box room)
    {
        foreach (var other in game.floatingTextFactory.currentFloatingTexts)
        {
            if (other.bearer != bearer && !other.givesWay && !other.IsMinor && other.Room.Overlaps(room))
                return true;
        }

        return false;
    }
}
