namespace Cindervale;

// The 99: what players read about each, and what it gives when it is found.
public sealed partial class Kitten : IPopUpInfo
{
    private const float ReachOfKitten = 1f; // units
    private const float AboveKitten = 0.45f; // units from her middle: whoever fell into her pit stands on her head
    private const float OffsetWithReward = 1.5f, OffsetWithoutReward = 1f; // units

    public SceneObject PopUpPoint => creatureBody.Object;

    /// <summary>Only those that have a number can be taken home from where they are.</summary>
    public void AddReachOfBackerKitten()
    {
        if (Record.backerKittenNumber == 0)
            return;
        var reach = new SceneObject("Reach", creatureBody.centerPoint) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = ReachOfKitten, Offset = new Vector2(0f, AboveKitten), IsTrigger = true });
        reach.Add(new Interactable { interactableObject = creatureBody, tooltipHeight = 1.5f });
    }

    public void GetStringsAndColors(
        out string title, out string description, out bool showCursePanel, out string curseDescription, out bool curseIsLucky,
        out OfferingPopupColorProfile colorProfile, out float newWorldYOffset, out bool forceCursePanelTextOrange)
    {
        var kitten = BackerKitten.Get(Record.backerKittenNumber);
        var reward = game.currentGameStruct.backerKittenData?.GetReward(Record.backerKittenNumber);
        title = kitten?.name ?? GetString("KittenCollectathon_StrayKitten");
        description = kitten?.subtitle ?? GetString("KittenCollectathon_LostButNotForgotten");
        (showCursePanel, curseDescription, curseIsLucky) = (reward != null, reward?.RewardString ?? "", true);
        colorProfile = OfferingPopupColorProfile.Default;
        newWorldYOffset = reward != null ? OffsetWithReward : OffsetWithoutReward;
        forceCursePanelTextOrange = false;
    }

    /// <summary>It is counted, every hero has its reward, and it has gone home. Also called for what others have found.</summary>
    public static void OnRescuedByCreature(CreatureStruct? kitten)
    {
        if (kitten?.GameStruct is not { backerKittenData: { } data } run || BackerKitten.Get(kitten.backerKittenNumber) is not { number: var number }
            || data.KittenHasBeenRescued(number))
        {
            return;
        }

        data.Rescue(number, run);
        db.sound_instrumental_kittenRescued.PlaySoundEffect();
        if (kitten.creature is { } creature && creature.Exists())
        {
            if (creature.body.Exists())
            {
                game.particles.Play("kittenRescued", creature.body.CenterPointPosition);
                KittenFarewell.Begin(creature.body);
            }

            creature.ReturnCreatureToPool(reloadingScene: false);
        }

        game.chatPanel.CreateSystemMessage(
            $"{GetString("GameMode_KittensRescued")}{Language.Current.ColonAndSpace}{data.TotalKittensRescued} / {BackerKittenData.TotalKittens}");
        run.netIDDatabase.RemoveCreatureStruct(kitten.netID, removeInventoryItemStructsToo: true, out _);
    }
}

public sealed partial class BackerKittenData
{
    /// <summary>All heroes of the run receive what it brings.</summary>
    public void Rescue(byte number, GameStruct run)
    {
        if (GetReward(number) is { } reward)
        {
            foreach (var player in run.netIDDatabase.playerStructs.Values)
                reward.RewardToCreature(player.CreatureStruct, rescuedBackerKitten: true);
            RemoveReward(number);
        }

        OnKittenRescued(number);
    }
}

/// <summary>Only its figure is left of a rescued kitten: it hops for joy and is gone in a flash.</summary>
public sealed class KittenFarewell : CinderBehaviour
{
    private const float Duration = 0.85f; // seconds

    private readonly Timer timer = new();
    private Puppet puppet = null!;
    private MotionPlayer player;

    public static void Begin(CreatureBody body)
    {
        var (figure, kitten) = (body.puppet!, body.kitten!);
        kitten.SetFace("happy");
        kitten.Enabled = false;
        figure.Object.SetParent(game.dungeonRoom.Object);
        var farewell = figure.Object.Add(new KittenFarewell { puppet = figure });
        farewell.timer.SetNewDuration(Duration);
        farewell.player.Play(Motion.Get("rescued"));
    }

    public override void Frame()
    {
        if (timer.IsDone)
        {
            game.CreateWaypointFlare(Object.Position.PlusY(0.4f));
            Object.Destroy();
            return;
        }

        var pose = puppet.Rest;
        player.Apply(ref pose, Clock.FrameDelta);
        puppet.Show(pose);
    }
}
