namespace Cindervale.Engine;

/// <summary>
/// One of many necks: a chain of links, each hanging on the one before and a little smaller, with a head at its end that keeps looking
/// straight ahead. By itself it sways.
/// </summary>
public sealed class PuppetNeck : Component
{
    private const float Shrink = 0.93f;
    private const float Sway = 4f; // degrees for each link

    [Copied] private List<SceneObject> links = [];
    [Copied] private float[] rest = [];
    [Copied] private SceneObject head = null!;
    [Copied] private SceneObject jaw = null!;
    [Copied] private float phase;

    /// <summary>0 is at rest, 1 stretched out towards a foe.</summary>
    public float Reach;

    /// <summary>Degrees that the mouth is open.</summary>
    public float Bite;

    public SceneObject Head => head;

    /// <summary>Grows it from a socket of the torso. Its sprites take the orders from the one given upwards.</summary>
    internal static PuppetNeck Grow(Puppet puppet, string folder, string name, float[] angles, int order)
    {
        bool isFar = name.StartsWith("far", StringComparison.Ordinal);
        var link = Pictures.Get(folder + "/neck");
        var neck = new PuppetNeck { rest = angles, phase = order };
        var above = puppet[PuppetPart.Torso]!;
        var place = above.Get<Sprite>()!.Picture!.Socket("at-neck-" + name) ?? default;
        for (int i = 0; i < angles.Length; i++)
        {
            // The tip is drawn first, and every link over the one that it carries.
            above = puppet.AddSprite(link, above, place, order + (angles.Length - i) * 3, isFar);
            above.LocalScale = new Vector2(i == 0 ? 1f : Shrink);
            neck.links.Add(above);
            place = link.Socket("at-neck") ?? default;
        }

        var face = Pictures.Get(folder + "/head");
        neck.head = puppet.AddSprite(face, above, link.Socket("at-head") ?? default, order + 5, isFar);
        neck.jaw = puppet.AddSprite(Pictures.Get(folder + "/jaw"), neck.head, face.Socket("at-jaw") ?? default, order + 4, isFar);
        return neck.links[0].Add(neck);
    }

    public override void Frame()
    {
        float sum = 0f;
        for (int i = 0; i < links.Count; i++)
        {
            float angle = rest[i] * (1f - 0.75f * Reach) + Sway * MathF.Sin(Clock.Time + 0.9f * i + phase);
            links[i].LocalAngle = angle;
            sum += angle;
        }

        head.LocalAngle = -sum;
        jaw.LocalAngle = -Bite;
    }
}
