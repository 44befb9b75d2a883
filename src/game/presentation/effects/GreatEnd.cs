namespace Cindervale;

/// <summary>
/// One of the great ends in three beats, whatever has slain him, and wherever he is. For a moment all stands still with the weapon in him; then the last blow takes the colours from all but the heroes: he is one white shape
/// before the light of the weapon, and the room is ink. Then he rears up in the dark, white hot. He comes down once, and all that light runs out of him over the room: whoever lives there is thrown back, and the victor stands alone.
/// </summary>
public sealed class GreatEnd : CinderBehaviour
{
    // Seconds.
    private const float StrikesFor = 0.08f; // one sees the weapon in him, before all that follows
    internal const float HoldsBreathFor = StrikesFor + 0.24f; // the picture, as long as both figures stand still
    private const float LongestFall = 4f; // a flyer has far to fall, and nobody comes down in a room that everybody has left
    private const float LightFor = 0.9f;
    private const float ReadIn = 0.5f; // a name

    private const float Night = 0.9f, NightOfBlow = 0.6f; // 1 is black
    private const float LightnessOfAir = 0.42f, WhiteTakenOut = 0.85f; // of the light of the weapon
    private const float ThrowsWithin = 7f, ThrowsFlyersWithin = 3f, Throws = 4f; // units: others hang in the air anyway
    private const float SpeedOfRing = 22f; // units a second
    private const float SetsOffFor = 0.1f; // seconds
    private const float Weight = 2f; // of a bomb

    private static readonly Color ink = Color.Hex("#150c1c");

    private float begunAt = float.NegativeInfinity, lightUntil = float.NegativeInfinity; // game time
    private bool isSeen;
    private FlatPicture? breath; // how the picture looks while it holds it
    private Creature? last; // of several who fall together
    private Vector2? floor; // where he has come down
    private Color air; // the light of the weapon
    private string? names;
    private Creature? victor;
    private SoundEffectProfile sound = null!;

    public GreatEnd() => Enabled = false;

    /// <summary>His middle, as he is seen: blows have thrown his figure.</summary>
    internal Vector2 Place { get; set; }

    /// <summary>White hot, with his own face.</summary>
    internal static Color Heat { get; } = Color.Hex("#fff4dcd4");

    /// <summary>From his last blow until the dark comes back: nothing small is told meanwhile.</summary>
    internal bool IsOn => isSeen || IsLight;

    /// <summary>From his last blow until he lies: nobody strikes, bursts or glows beside him, nor takes up what lies there.</summary>
    internal bool IsFalling => isSeen;

    /// <summary>What is left of others, and would burst, lies there in the dark until he does.</summary>
    /// <param name="slain">No other of the great: they fall together.</param>
    internal bool HoldsBack(Creature slain) => isSeen && !slain.IsElite;

    /// <summary>He has just come down: all that he has held back bursts in that light, and harms no hero.</summary>
    internal bool SetsOff(Creature slain) => !isSeen && lightUntil - Clock.Time > LightFor - SetsOffFor && !slain.IsElite;

    /// <summary>He has been slain in this moment, and stands still. Whoever pauses then has the usual picture behind the menu.</summary>
    internal bool HoldsBreath => IsInBreath && Clock.Scale > 0f;

    private bool IsInBreath => Clock.Time - begunAt < HoldsBreathFor;

    /// <summary>Then he is one white shape, and before that one sees what has slain him.</summary>
    internal bool IsFlat => HoldsBreath && Clock.Time - begunAt >= StrikesFor;

    /// <summary>He has come down, and there is no dark anywhere.</summary>
    internal bool IsLight => Clock.Time < lightUntil;

    /// <param name="slain">One of the great.</param>
    /// <param name="place">His middle.</param>
    /// <param name="light">Of the weapon.</param>
    /// <param name="newSound">Of how he comes down.</param>
    internal void Begin(Creature slain, Vector2 place, Color light, SoundEffectProfile newSound)
    {
        names = isSeen || lightUntil - Clock.Time > LightFor - ReadIn ? names : null; // nobody has read of the one before: they are told together
        (begunAt, isSeen, last, Place, floor, sound) = (Clock.Time, true, slain, place, null, newSound);
        (air, breath) = (Deep(light), null);
        Enabled = true;
        game.nightOfTriumph.ShowFor(place, NightOfBlow, StrikesFor);
        game.bigRoomName.HideImmediately();
        game.nameOfFallen.Hide();
        if (!game.contacts.ShowsDeath) // poison has no blow that shows one
            game.contacts.Show(place, new Vector2(place.X - (victor?.body?.CenterPointPosition.X ?? place.X), 0f), slain, isCritical: false);
    }

    /// <summary>If friends have parted the picture, the other one fights on in his half.</summary>
    internal static void Flatten(Vector2 place, FlatPicture? flat)
    {
        if (Camera.Main is not { } eye)
            return;
        eye.Flat = eye.Beside?.Flat = null;
        eye.For(place).Flat = flat;
    }

    private void TakeColours()
    {
        breath = FlatIn(air);
        game.nightOfTriumph.Hide(hideImmediately: true);
        game.contacts.End();
    }

    /// <summary>Two colours, but for heroes and what can hurt them.</summary>
    internal static FlatPicture InLightOf(Color light) => FlatIn(Deep(light));

    private static FlatPicture FlatIn(Color air) => new(air, ink, SortingLayers.BlockFade, SortingLayers.Blades);

    /// <summary>Also the pale light of an arrow is a colour, and he is white before it.</summary>
    private static Color Deep(Color light)
    {
        float white = MathF.Min(light.R, MathF.Min(light.G, light.B)) * WhiteTakenOut;
        var deep = new Color(light.R - white, light.G - white, light.B - white);
        float share = LightnessOfAir / Scenery.Lightness(deep);
        return new Color(MathF.Min(1f, deep.R * share), MathF.Min(1f, deep.G * share), MathF.Min(1f, deep.B * share));
    }

    /// <summary>Who it was is told once he has come down.</summary>
    /// <returns>False if nobody sees his end.</returns>
    internal bool TellLater(string words)
    {
        if (begunAt != Clock.Time)
            return false;
        names = names == null ? words : $"{names}  ·  {words}";
        return true;
    }

    /// <summary>He meets the floor, or bursts.</summary>
    internal void ComeDown(Creature slain, Vector2 newFloor)
    {
        if (isSeen && slain != last)
        {
            Strike(newFloor); // the light waits for the last one
            return;
        }

        floor = newFloor;
        Enabled = true;
    }

    public void Forget()
    {
        (begunAt, lightUntil) = (float.NegativeInfinity, float.NegativeInfinity);
        Flatten(Place, null);
        (isSeen, breath, last, victor, Enabled) = (false, null, null, null, false);
    }

    public override void Frame()
    {
        if (IsInBreath)
        {
            if (IsFlat && breath == null)
                TakeColours();
            Flatten(Place, IsFlat ? breath : null);
            return;
        }

        if (breath != null)
        {
            Flatten(Place, breath = null);
            game.nightOfTriumph.ShowFor(Place, Night, LongestFall);
            game.particles.Play("greatOneRearsUp", Place);
        }

        if (floor is { } there)
            Crash(there);
        else if (Clock.Time - begunAt > LongestFall)
            Forget();
    }

    private void Crash(Vector2 there)
    {
        Enabled = false;
        SweepAway(there);
        Strike(there);
        CreatureAI.ShowThatGreatLies(there); // also where only a friend sees it: perhaps this machine leads them
        if (!isSeen)
            return;
        foreach (var hero in db.faction_light.CreaturesInFight)
            hero.Spare(SetsOffFor);
        (isSeen, lightUntil) = (false, Clock.Time + LightFor);
        sound.PlaySoundEffect();
        game.nightOfTriumph.OpenFrom(there);
        if (names != null)
            game.nameOfFallen.Show(names);
    }

    private static void Strike(Vector2 there)
    {
        game.particles.Play("greatOneLands", there);
        game.FeelBlast(there, Weight);
    }

    /// <summary>The room belongs to the two, and then to the victor: whoever lives there is thrown away from him, also where only a friend sees it.</summary>
    /// <param name="slain">One of the great.</param>
    /// <param name="from">His middle.</param>
    /// <param name="seconds">Until then.</param>
    internal void SweepAway(Creature slain, Vector2 from, float seconds)
    {
        victor = slain.Slayer;
        SweepAway(from, seconds);
    }

    private void SweepAway(Vector2 from, float seconds = 0f)
    {
        float middle = victor is { body: { } body } && body.Exists() ? body.CenterPointPosition.X : from.X;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (!friend.Exists() || friend.body is not { } other)
                continue;
            float away = Vector2.Distance(other.CenterPointPosition, from);
            if (away < (other.profile.IsFlyer ? ThrowsFlyersWithin : ThrowsWithin))
                other.BeSweptAway(seconds + away / SpeedOfRing, MathF.CopySign(Throws, other.CenterPointPosition.X - middle));
        }
    }
}
