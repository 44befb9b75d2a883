/*
 * Builds the template of a trap from its id: a container that can be turned as a whole, a
 * component of the fitting class, and then spikes, a muzzle or moving parts. The id, profile and
 * container are set before the parts, because the builders hang their pieces on the container and
 * read the profile. RoomObjectKind.traps offers Build, together with a maker of records, for each
 * id that counts as a trap.
 */
namespace Cindervale;

// Templates. Pictures of mounted things point to the right, away from their block.
public partial class Trap
{
    private const float LineOfSight = 80f; // units: farther than any room is wide

    public static Trap Build(DungeonRoomObjectID id, SceneObject thing)
    {
        var container = new SceneObject("Mounted", thing);
        var profile = TrapProfile.Get(id);
        Trap trap = id == DungeonRoomObjectID.Trap_Pinwheel ? new PinwheelTrap() : id.IsElementalSpinner() ? new Trap_ElementalSpinner() : new Trap();
        (trap.id, trap.profile, trap.containerToRotate) = (id, profile, container);
        trap.alterantRebuilder = thing.Add(new AlterantRebuilder { trap = trap });
        // Spikes are asked for by id before the profile is consulted; what neither is spikes nor
        // looks along a line gets BuildMovingParts, which is empty unless overridden.
        if (id == DungeonRoomObjectID.Trap_Spikes)
            trap.BuildSpikes();
        else if (profile.performsLinecasts)
            trap.BuildMuzzle();
        else
            trap.BuildMovingParts();
        // Added last, so its parts are in place when it joins the object.
        return thing.Add(trap);
    }

    protected virtual void BuildMovingParts() { }

    /// <summary>
    /// The pictures point up, so they are turned by -90 degrees to point right like other mounted
    /// things.
    /// </summary>
    private void BuildSpikes()
    {
        const float Width = 1.7f, Height = 0.3f; // whoever walks upright below them in the lowest tunnel goes unharmed

        // Drawn as they stand on a floor.
        var upright = spikes = new SceneObject("Spikes", containerToRotate) { LocalAngle = -90f };
        var light = upright.AddPicture("fx/glow", new Vector2(0f, Height), SortingLayers.RoomBack, 1);
        (light.Blend, light.Tint, light.Object.LocalScale) = (Blend.Additive, Color.Hex("#ff4a2e").WithAlpha(0.4f), new Vector2(1.3f, 0.9f));
        upright.AddPicture("prop/trap_spikes_base", Vector2.Zero, SortingLayers.RoomBack, 2);
        visibilitySprite = upright.AddPicture("prop/trap_spikes", Vector2.Zero, SortingLayers.RoomBack, 3);

        var points = new SceneObject("Points", upright) { Layer = Layer.Trap, LocalPosition = new Vector2(0f, Height * 0.5f) };
        // Reaches from 0 to 0.3 above the base, and is solid, as it is no trigger.
        points.Add(new BoxCollider { Size = new Vector2(Width, Height), Owner = this });
        points.Add(new TrapCollider { parentTrap = this });
        var fixer = new SceneObject("NoLoot", upright) { Layer = Layer.GibTrapClingFixer, LocalPosition = new Vector2(0f, Height * 0.5f) };
        // Twice as high around the same middle, so it reaches from -0.15 to 0.45 and overlaps the
        // points on both sides.
        fixer.Add(new BoxCollider { Size = new Vector2(Width, Height * 2f), IsTrigger = true });
    }

    private void BuildMuzzle()
    {
        visibilitySprite = containerToRotate.AddPicture("prop/" + profile.picture, Vector2.Zero, SortingLayers.RoomBack, 3);
        var glow = new SceneObject("Tell", containerToRotate, active: false);
        tell = glow.Add(new CreatureTell { glows = [glow.AddPicture($"prop/{profile.picture}_tell", Vector2.Zero, SortingLayers.RoomBack, 4)] });

        // Socket positions are divided by 100 to give units; a picture without this socket shoots
        // from 1 unit to the right.
        var muzzle = (visibilitySprite.Picture!.Socket("at-shot") ?? new Vector2(100f, 0f)) / 100f;
        projectileSpawnPoint = linecastPoint_start = containerToRotate.AddChild("Muzzle", muzzle.X, muzzle.Y);
        // Both ends are children of the container, so the line turns with it.
        linecastPoint_end = containerToRotate.AddChild("EndOfLine", muzzle.X + LineOfSight, muzzle.Y);
    }
}

public partial class RoomObjectKind
{
    /// <summary>
    /// Gathered from the enum, so a new id appears here as soon as IsTrap accepts it.
    /// </summary>
    public static readonly RoomObjectKind[] traps = Array.ConvertAll(
        Array.FindAll(Enum.GetValues<DungeonRoomObjectID>(), TrapStruct.IsTrap),
        static id => new RoomObjectKind(id, thing => Trap.Build(id, thing), static (id, cell) => new TrapStruct(id, cell)));
}
