namespace Cindervale;

// Each roar of one of the great leaves him another one, and one sees that in a small picture, also long after it: from the first one on fire streams from his eyes, and his breath steams
// (Squisher); from the second one on his head is in flames, behind his face and his crest. Fire along his outline still says that he strikes, and nothing else does.
public sealed partial class BodyMotion
{
    private const float FliesIntoRageIn = 0.2f; // seconds
    private const float BeatOfFire = 31f; // radians a second
    private const float EyesFlickerBy = 0.14f, ManeFlickersBy = 0.05f; // of their size
    private const float SizeOfEyes = 0.62f, SizeOfMane = 0.64f; // times as they are drawn

    private Sprite? burningEyes, burningMane;
    private float eyesBurn, maneBurns; // 0 to 1

    internal void AddFire()
    {
        if (burningEyes != null || puppet[PuppetPart.Head]?.Get<Sprite>()?.Picture?.Socket("at-eye") == null)
            return;
        burningEyes = Add("enemy/elite/burning_eyes", above: 7);
        burningMane = Add("enemy/elite/burning_mane", above: -2);

        Sprite Add(string picture, int above)
        {
            Pictures.Load(Pictures.Get(picture));
            var fire = puppet.Attach(PuppetPart.Head, picture, "at-eye", above);
            Show(fire, size: 0f, flickersBy: 0f);
            return fire;
        }
    }

    /// <summary>He is slain.</summary>
    internal void PutOutFire()
    {
        burningEyes?.Enabled = false;
        burningMane?.Enabled = false;
    }

    /// <summary>He is himself until he has risen with his roar.</summary>
    private void Rage()
    {
        if (burningEyes == null)
            return;
        bool isGreat = creatureBody.creature is { IsElite: true, IsAlive: true };
        if (isGreat && knelt == 0f && !WillRoar)
        {
            float change = Clock.FrameDelta / FliesIntoRageIn;
            eyesBurn = Math.Clamp(creatureBody.Chapter, 0f, eyesBurn + change);
            maneBurns = Math.Clamp(creatureBody.Chapter - 1f, 0f, maneBurns + change);
        }

        Show(burningEyes, isGreat ? MathF.Min(1f, eyesBurn) * SizeOfEyes : 0f, EyesFlickerBy);
        Show(burningMane!, isGreat ? MathF.Min(1f, maneBurns) * SizeOfMane : 0f, ManeFlickersBy);
    }

    /// <summary>As long as it doesn't burn it has no size: what looks for the edges of his figure counts it as well.</summary>
    private static void Show(Sprite fire, float size, float flickersBy)
    {
        fire.Enabled = size > 0f;
        fire.Object.LocalScale = size * new Vector2(1f + flickersBy * MathF.Sin(Clock.Time * BeatOfFire), 1f + flickersBy * MathF.Sin(Clock.Time * BeatOfFire * 0.7f));
    }
}
