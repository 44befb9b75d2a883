/*
 * Pulls loose treasure and temporary items towards a creature's center with two point forces of
 * equal reach. CreatureBody makes the puller when magnetism is first needed, and SetStrength sets
 * the reach or switches the whole object off. When a player throws an item, Game tells the
 * players' bodies, and their pullers rest the force on temporary items while treasure is still
 * drawn. Frame ends that rest.
 */
namespace Cindervale;

/// <summary>Draws treasure and keys to a creature that has magnetism.</summary>
public sealed class MagnetismPuller : CinderBehaviour
{
    private const float PauseAfterThrow = 0.6f; // seconds
    private const float Pull = 2.4f; // coins weigh little: this drags them over the floor, but does not lift them

    private readonly Timer tempItemTimer = new();
    private PointForce effector_treasure = null!;
    private PointForce effector_tempItems = null!;

    /// <summary>
    /// Enabled only stands for a running pause; the forces are components of their own and work
    /// without it.
    /// </summary>
    public MagnetismPuller() => Enabled = false;

    public static MagnetismPuller AddTo(CreatureBody body)
    {
        // Inactive until SetStrength has given the forces their radius.
        var thing = new SceneObject("MagnetismPuller", body.centerPoint, active: false);
        return thing.Add(new MagnetismPuller
        {
            effector_treasure = thing.Add(new PointForce { Layers = Layer.Gib_Treasure_Bitmask, Strength = Pull }),
            effector_tempItems = thing.Add(new PointForce { Layers = Layer.Gib_TemporaryItem_Bitmask, Strength = Pull }),
        });
    }

    public void SetStrength(MagnetismStrength strength)
    {
        // Null falls to 4 as well, which has no effect because the object is switched off below.
        effector_treasure.Radius = effector_tempItems.Radius = strength switch
        {
            MagnetismStrength.Minor => 2f,
            MagnetismStrength.Strong => 3f,
            _ => 4f,
        };
        Object.Active = strength != MagnetismStrength.Null;
    }

    /// <summary>A thrown key flies free for a moment.</summary>
    public void OnAPlayerThrewTemporaryItem()
    {
        // Another throw during the pause starts it anew.
        tempItemTimer.SetNewDuration(PauseAfterThrow);
        effector_tempItems.Enabled = false;
        Enabled = true;
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !tempItemTimer.IsDone)
            return;
        effector_tempItems.Enabled = true;
        Enabled = false;
    }
}

public sealed partial class CreatureBody
{
    private MagnetismPuller? magnetismPuller;

    public void SetMagnetism(MagnetismStrength strength)
    {
        // Null without a puller does nothing, so a creature that never had magnetism gets no
        // object for it. Null with a puller must still go through, to switch it off.
        if (strength != MagnetismStrength.Null || magnetismPuller != null)
            (magnetismPuller ??= MagnetismPuller.AddTo(this)).SetStrength(strength);
    }

    internal void OnAPlayerThrewTemporaryItem()
    {
        if (magnetismPuller != null && IsCompletelyVisible(checkUiObstruction: false))
            magnetismPuller.OnAPlayerThrewTemporaryItem();
    }
}

public sealed partial class Game
{
    public void OnAPlayerThrewTemporaryItem()
    {
        db.sound_keyThrow.PlaySoundEffect();
        // Goes to all players and not just the thrower, since a friend's pull would bend the
        // flight just as well.
        foreach (var (_, player) in currentGameStruct.netIDDatabase.playerStructs)
        {
            if (player.Creature is { body: { } body } && body.Exists())
                body.OnAPlayerThrewTemporaryItem();
        }
    }
}
