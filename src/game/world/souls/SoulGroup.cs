/*
 * Keeps a handful of small souls drifting after a creature while they tumble around a common
 * middle. InstantiateSoulGroupForCreature takes a group from the pool or builds one, then sets
 * target, state and colours; Frame moves it while it follows. ReturnSoulGroupToPool ends its
 * service and makes it ready for the next creature. The creature's own soulGroup field is not set
 * here, only cleared, so whoever asks for a group has to store it there.
 */
namespace Cindervale;

/// <summary>Souls that tumble around whoever has a choice at the next demon statue. One group serves, however many choices there are.</summary>
public sealed partial class SoulGroup : CinderBehaviour
{
    private const float FollowingSpeed = 1.7f; // parts of the way in a second, when small
    private const float TumblingSpeed = 90f; // degrees a second about each axis
    private const float SoulSize = 0.5f;

    // Around the middle, in units.
    private static readonly Vector3[] places =
    [
        new(1.1f, 0.35f, 0.3f), new(-0.75f, 1f, -0.35f), new(-1.05f, -0.5f, 0.45f), new(0.5f, -1.1f, -0.3f), new(0.2f, 0.7f, 1.1f),
    ];

    private readonly SoulLook[] fakeSouls = new SoulLook[places.Length];

    public Creature? targetCreature;
    public SoulGroupState soulGroupState;

    /// <summary>At the place that the creature's body has for it.</summary>
    public static SoulGroup? InstantiateSoulGroupForCreature(Creature creature)
    {
        if (!creature.body.Exists())
            return null;
        var group = game.availableSoulGroups.Take() ?? new SceneObject("SoulGroup", game.soulGroupContainer, active: false).Add<SoulGroup>();
        group.Object.Position = creature.body.soulGroupPoint.Position;
        group.targetCreature = creature;
        group.soulGroupState = SoulGroupState.FollowingCreature;
        group.Object.Active = true;
        // Reads targetCreature and the souls made in OnCreated, so it comes after both.
        group.ApplyColors();
        return group;
    }

    public override void OnCreated()
    {
        Object.Add<SortGroup>();
        for (int i = 0; i < places.Length; i++)
        {
            var soul = new SceneObject("FakeSoul", Object) { LocalPosition3 = places[i], LocalScale = new Vector2(SoulSize) };
            fakeSouls[i] = SoulLook.AddTo(soul, SortingLayers.Creatures, order: 0, leavesTrail: false);
        }
    }

    /// <summary>Friends on one couch know theirs by its colour.</summary>
    public void ApplyColors()
    {
        // Stays -1 outside couch co-op, for creatures of no player, and for an owner who is not in
        // the list.
        int index = game.IsCouchCoop && targetCreature is { BelongsToAPlayer: true } owner
            ? game.activeHumanPlayers.FindIndex(player => player.creature == owner)
            : -1;
        foreach (var soul in fakeSouls)
            soul.ApplyColors(db.GetCouchCoopPlayerProfile(index));
    }

    public void ReturnSoulGroupToPool()
    {
        // The creature lets go first; once targetCreature is null it could no longer be reached
        // and would keep a pooled group.
        if (targetCreature.Exists())
            targetCreature.soulGroup = null;
        targetCreature = null;
        Object.Active = false;
        game.availableSoulGroups.Return(this);
    }

    public override void Frame()
    {
        if (soulGroupState != SoulGroupState.FollowingCreature || targetCreature is not { body: { } body } || !body.Exists())
            return;
        // Covers a share of the remaining way, so it slows as it nears: at 60 frames a second
        // about 0.028 each frame. The clamp stops frames longer than about 0.59 seconds from
        // overshooting.
        Object.Position = Vector2.Lerp(Object.Position, body.soulGroupPoint.Position, Math.Clamp(Clock.Delta * FollowingSpeed, 0f, 1f));
        float turn = Clock.Delta * TumblingSpeed * MathF.PI / 180f;
        Object.Rotation = Quaternion.Normalize(Quaternion.CreateFromYawPitchRoll(turn, turn, turn) * Object.Rotation);
        // Undoes the group's turn for each soul, so their places tumble while the pictures stay
        // upright.
        foreach (var soul in fakeSouls)
            soul.Object.Rotation = Quaternion.Identity;
    }
}

public sealed partial class Game
{
    internal readonly FreeList<SoulGroup> availableSoulGroups = new();

    internal SceneObject soulGroupContainer => field ??= new SceneObject("SoulGroups");
}

public enum SoulGroupState : byte
{
    FollowingCreature = 0,
    GoingToDemonStatue = 1,
}
