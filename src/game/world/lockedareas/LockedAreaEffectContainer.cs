/*
 * Shows a bobbing picture and a glow in the colour of the blessing's kitten until the party owns
 * that blessing. Build makes both sprites from a profile, OnInstantiatedAfterReceivingStructValues
 * looks up the blessing and may hide the object at once, and Frame bobs it and later fades it out.
 * RoomObjectKind offers one kind per profile that has an effect.
 */
namespace Cindervale;

/// <summary>Between door and kitten of a locked area: a first glimpse of the blessing. It fades when the party has that.</summary>
public sealed class LockedAreaEffectContainer : DungeonRoomObject
{
    private const float FadeDuration = 0.5f; // seconds
    private const float Bobbing = 0.08f; // units
    private const float BobbingDuration = 2f; // seconds

    // By ID, below "prop/ward_".
    private static readonly string[] pictures = ["corruption", "wisp", "leaf", "storm_cloud", "multishot", "temperament"];

    public Sprite regularContainer = null!;
    public Sprite glow = null!;
    [Own] private BlessingID blessingID;
    /// <summary>
    /// Runs from 1 down to 0 once the party has the blessing.
    /// </summary>
    [Own] private float left = 1f; // of its light

    public static LockedAreaEffectContainer Build(SceneObject thing, LockedAreaProfile profile)
    {
        // Get returns null for the Default style, so a profile with an effect must have another.
        // Below, the picture's index is the distance of the object ID from the Corruption one:
        // these IDs must stay consecutive and in the order of the pictures.
        var color = Color.Hex(KittenStyleContainer.Get(profile.kittenStyle)!.glowColor);
        return thing.Add(new LockedAreaEffectContainer
        {
            glow = Lights.AddGlow(thing, Vector2.Zero, 1.3f, color.WithAlpha(0.45f), SortingLayers.RoomBack, -1),
            regularContainer = thing.AddPicture(
                "prop/ward_" + pictures[profile.dungeonRoomObjectEffectContainerID - DungeonRoomObjectID.LockedAreaEffectContainer_Corruption], Vector2.Zero,
                SortingLayers.RoomBack),
        });
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        // Not possible in Build, since the object's ID arrives only with the struct values.
        blessingID = LockedAreaProfile.Get(id)!.blessingID;
        // If the party already has the blessing, the effect is gone from the start, without a
        // fade.
        Object.Active = !game.currentGameStruct.PlayersHaveReceivedBlessing(blessingID);
    }

    public override void Frame()
    {
        if (!regularContainer.IsVisible)
            return;
        regularContainer.Object.LocalPosition = new Vector2(0f, Bobbing * MathF.Sin(MathF.Tau * Clock.Time / BobbingDuration));
        if (!game.currentGameStruct.PlayersHaveReceivedBlessing(blessingID))
            return;
        // A frame of 0.05 s takes a tenth, so ten such frames put it out.
        left -= Clock.Delta / FadeDuration;
        regularContainer.Tint = Color.White.WithAlpha(MathF.Max(0f, left));
        // The glow is not dimmed but switched off halfway, after about 0.25 s.
        glow.Enabled = left > 0.5f;
        if (left <= 0f)
            Object.Active = false;
    }
}

public partial class RoomObjectKind
{
    /// <summary>
    /// Areas without an effect are left out, as Build would have no picture for them. Each builder
    /// keeps hold of its own profile.
    /// </summary>
    public static readonly RoomObjectKind[] lockedAreaEffectContainers = Array.ConvertAll(
        Array.FindAll(LockedAreaProfile.All, static profile => profile.dungeonRoomObjectEffectContainerID != DungeonRoomObjectID.Null),
        static profile => new RoomObjectKind(profile.dungeonRoomObjectEffectContainerID, thing => LockedAreaEffectContainer.Build(thing, profile)));
}
