namespace Cindervale.Engine;

public enum PuppetPart : byte { FarWing, FarWeapon, FarArm, Tail, Cape, FarLeg, Leg, Torso, Head, Wing, Weapon, Arm }

/// <summary>
/// A figure of cut-out parts: one picture for each, hung on the sockets that the pictures bring along. The joints are ordinary objects, to be
/// turned one by one or all at once by <see cref="Show"/>. Its object stands at the middle of the feet; a negative x scale makes it look to the left.
/// </summary>
public sealed class Puppet : Component
{
    private const int NeckOrders = 40;
    private const int OrderStep = 10; // room between two parts for what hangs on them: eyes, hats, glows

    private static readonly Color farTint = Color.Hex("#b0a4c4");

    // One picture serves both sides unless the far one has its own.
    private static readonly (PuppetPart Part, string Picture, string Socket)[] parts =
    [
        (PuppetPart.FarWing, "wing", "at-wing-far"),
        (PuppetPart.FarArm, "arm", "at-arm-far"),
        (PuppetPart.Tail, "tail", "at-tail"),
        (PuppetPart.Cape, "cape", "at-cape"),
        (PuppetPart.FarLeg, "leg", "at-leg-far"),
        (PuppetPart.Leg, "leg", "at-leg"),
        (PuppetPart.Head, "head", "at-head"),
        (PuppetPart.Wing, "wing", "at-wing"),
        (PuppetPart.Arm, "arm", "at-arm"),
    ];

    // What some figures have besides: their order counts from that of the part on which they hang.
    private static readonly (string Picture, PuppetPart On, string Socket, int Above)[] extras =
    [
        ("collar", PuppetPart.Torso, "at-collar", 5), ("jaw", PuppetPart.Head, "at-jaw", -1),
    ];

    [Copied] private SceneObject body = null!; // stretched and bent about the feet
    [Copied] private SceneObject?[] joints = new SceneObject?[12];
    [Copied] private List<Sprite> sprites = []; // those that flash with the figure
    [Copied] private List<PuppetNeck> necks = [];
    [Copied] private SortingLayer layer;
    [Copied] private Vector2 shoulder;
    private Color flash;

    /// <summary>How it stands when nothing happens; see assets/effects/puppets.md.</summary>
    public Pose Rest = new();

    internal List<Sprite> Sprites => sprites;

    /// <summary>Only for figures with many heads.</summary>
    public IReadOnlyList<PuppetNeck> Necks => necks;

    /// <summary>The turning point of a part, or null if the figure lacks it.</summary>
    public SceneObject? this[PuppetPart part] => joints[(int)part];

    /// <summary>Holds all parts; what belongs to the figure but does not turn with one of them hangs here.</summary>
    public SceneObject Body => body;

    /// <summary>Builds the figure of a folder below assets/pictures, such as "hero/goat_lord", on a new object.</summary>
    public static Puppet Build(string folder, SceneObject? parent, SortingLayer layer, Recolouring? colors = null)
    {
        var root = new SceneObject(folder, parent);
        root.Add<SortGroup>();
        var puppet = root.Add(new Puppet { layer = layer });
        puppet.body = new SceneObject("body", root);
        var torso = Pictures.Get(folder + "/torso", colors);
        float hip = -(torso.Socket("at-ground") ?? default).Y;
        var middle = puppet.AddPart(PuppetPart.Torso, torso, puppet.body, new Vector2(0f, hip));
        foreach (var (part, name, socket) in parts)
        {
            if (torso.Socket(socket) is not { } place)
                continue;
            bool isFar = socket.EndsWith("-far", StringComparison.Ordinal);
            var picture = (isFar ? Pictures.Find($"{folder}/{name}_far", colors) : null) ?? Pictures.Find($"{folder}/{name}", colors);
            if (picture == null)
                continue;
            puppet.AddPart(part, picture, middle, place, isFar);
        }

        foreach (var (name, on, socket, above) in extras)
        {
            if (puppet[on]?.Get<Sprite>()!.Picture!.Socket(socket) != null)
                puppet.Attach(on, $"{folder}/{name}", socket, above);
        }

        int order = -NeckOrders * PuppetRest.Necks.Count;
        foreach (var (name, angles) in PuppetRest.Necks)
        {
            if (torso.Socket("at-neck-" + name) != null)
                puppet.necks.Add(PuppetNeck.Grow(puppet, folder, name, angles, order));
            order += NeckOrders;
        }

        puppet.shoulder = puppet[PuppetPart.Arm]?.LocalPosition ?? default;
        puppet.Rest = PuppetRest.Of(folder);
        puppet.Show(puppet.Rest);
        return puppet;
    }

    private SceneObject AddPart(PuppetPart part, Picture picture, SceneObject to, Vector2 place, bool isFar = false) =>
        joints[(int)part] = AddSprite(picture, to, place, (int)part * OrderStep, isFar, part.ToString());

    /// <summary>A sprite of the figure, at a place in picture units.</summary>
    internal SceneObject AddSprite(Picture picture, SceneObject to, Vector2 place, int order, bool isFar, string? name = null)
    {
        var sprite = new SceneObject(name ?? picture.Name, to) { LocalPosition = place / 100f }
            .Add(new Sprite { Picture = picture, SortingLayer = layer, SortingOrder = order, Tint = isFar ? farTint : Color.White });
        sprites.Add(sprite);
        return sprite.Object;
    }

    /// <summary>Puts a picture into a hand, gripped at its pivot, in place of what was there; null empties the hand.</summary>
    public Sprite? Hold(string? picture, bool inFarHand = false)
    {
        var part = inFarHand ? PuppetPart.FarWeapon : PuppetPart.Weapon;
        if (this[part] is { } held)
        {
            sprites.Remove(held.Get<Sprite>()!);
            held.Destroy();
            joints[(int)part] = null;
        }
        if (picture == null || this[inFarHand ? PuppetPart.FarArm : PuppetPart.Arm] is not { } arm)
            return null;
        var hand = arm.Get<Sprite>()!.Picture!.Socket("at-hand") ?? default;
        return AddPart(part, Pictures.Get(picture), arm, hand, inFarHand).Get<Sprite>();
    }

    /// <summary>Hangs another picture on a socket of a part: eyes, a jaw, a hat, a second head.</summary>
    /// <param name="above">Drawn over the part or under it, but never over the next one.</param>
    public Sprite Attach(PuppetPart part, string picture, string socket = "", int above = 1)
    {
        var joint = this[part] ?? throw new InvalidOperationException($"{Object.Name} has no {part}.");
        var place = joint.Get<Sprite>()!.Picture!.Socket(socket) ?? default;
        return AddSprite(Pictures.Get(picture), joint, place, (int)part * OrderStep + above, isFar: false).Get<Sprite>()!;
    }

    /// <summary>Takes up a pose at once.</summary>
    public void Show(in Pose pose)
    {
        body.SetLocalPlacement(pose.Offset, pose.Lean, pose.Stretch);
        Turn(PuppetPart.Arm, pose.Arm);
        Turn(PuppetPart.FarArm, pose.FarArm);
        Turn(PuppetPart.Weapon, pose.Weapon);
        Turn(PuppetPart.FarWeapon, pose.FarWeapon);
        Turn(PuppetPart.Head, pose.Head);
        Turn(PuppetPart.Leg, pose.Leg);
        Turn(PuppetPart.FarLeg, pose.FarLeg);
        Turn(PuppetPart.Tail, pose.Tail);
        Turn(PuppetPart.Cape, pose.Cape);
        Turn(PuppetPart.Wing, pose.Wing);
        Turn(PuppetPart.FarWing, pose.FarWing);
        if (this[PuppetPart.Arm] is { } arm)
            arm.LocalPosition = shoulder + new Vector2(pose.ArmSlide, 0f);
        if (flash == pose.Flash)
            return;
        flash = pose.Flash;
        foreach (var sprite in sprites)
            sprite.Flash = flash;
    }

    private void Turn(PuppetPart part, float angle)
    {
        if (joints[(int)part] is { } joint)
            joint.LocalAngle = angle;
    }
}
