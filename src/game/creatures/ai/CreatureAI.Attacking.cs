namespace Cindervale;

// Announces an attack, strikes a few times, rests.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float TellDuration = CreatureTell.TotalDuration;
    private const float MeleeHold = 0.13f;
    private const float MeleePause = 0.14f;
    private const float RangedPause = 0.19f;
    public const float minPauseDurationAfterAttacking = 2.25f;
    public const float maxPauseDurationAfterAttacking = 2.75f;
    private const float BetweenAnnouncements = 0.3f; // of attacks on the same hero: each can be seen and answered
    private const float LongestEmptyThreat = 0.5f; // it glows on, ready to strike, but comes no closer
    private const float CalmAfterEmptyThreat = 1.5f;
    private const float RestGainedByTell = 0.55f; // it will stand and glow for so long before the next attack

    private const float WidthOfShot = 0.2f; // units

    private readonly Timer tellTimer = new();
    private readonly Timer calmTimer = new();
    private readonly Timer attackingTimer = new();
    private readonly Timer restTimer = new();
    private byte burstsDone;

    /// <summary>Without a weapon it is always close enough, and never strikes.</summary>
    public bool IsCloseEnoughToAttack =>
        Weapon is not { } weapon || weapon.IsCloseEnoughToAttackAsAI(this, lastKnownPositionOfTarget) && !ShotWouldStickInEdge(weapon);

    /// <summary>The eye sees over the edge on which it stands, the shot does not get over it: it has to come further forward, or down.</summary>
    private bool ShotWouldStickInEdge(Weapon weapon) =>
        weapon.AI.needsClearLineOfSight && visiblePlayerCreature is { body: { } target } && target.CenterPointPosition.Y < Body.Object.Position.Y &&
        Physics.CircleCast(weapon.projectileSpawnPoint.Position, target.CenterPointPosition, WidthOfShot, Layer.Block_Bitmask).Any;

    public bool IsCloseEnoughToStartTellFromFarAway => Weapon is { } weapon && weapon.IsCloseEnoughToStartTellFromFarAway(this, lastKnownPositionOfTarget);
    public bool WaitingForWeaponToFinish => Weapon is { IsBusySwinging: true };

    public void DoAttack()
    {
        if (IsBloat)
        {
            BeginBloatSequence();
            return;
        }

        if (!restTimer.IsDone)
            return;
        var tell = Body.tell;
        if (tell.Exists() && !(tell.IsShowing && tellTimer.IsDone))
        {
            if (burstsDone == 0)
                StartTell(sendNetworkMessage: true);
            return;
        }

        var weapon = Weapon;
        if (weapon != null)
        {
            Body.requests.attackIsDown = true;
            burstsDone++;
            if (burstsDone < CountBursts(weapon))
            {
                if (!weapon.IsMeleeWeapon)
                {
                    Wait(CreatureAIState.WaitingToAttackAgain, RangedPause);
                    return;
                }

                Wait(CreatureAIState.HoldingMeleeWeaponDown, MeleeHold);
                OnUpdate(respondingToNearbyCreatureExclaimer: false);
                return;
            }

            // What it held ends with the blows before: only shots end with one more.
            ResetBurstsDoneToZero();
            if (weapon.IsMeleeWeapon)
                Body.requests.attackIsDown = false;
        }

        state = CreatureAIState.Pursuing;
        float rest = Chance.GetRandomFloat(minPauseDurationAfterAttacking, maxPauseDurationAfterAttacking) - (tell.Exists() ? RestGainedByTell : 0f);
        restTimer.SetNewDuration(rest * (weapon?.AI.restDurationMultiplier ?? 1f));
    }

    private void Wait(CreatureAIState newState, float seconds)
    {
        state = newState;
        attackingTimer.SetNewDuration(seconds);
    }

    /// <summary>Blows or shots in a row. The first rooms are kind.</summary>
    private int CountBursts(Weapon weapon)
    {
        var ruleset = game.CurrentRuleset;
        var room = creature.creatureStruct.ParentDungeonRoomStruct;
        int bursts = weapon.AI.bursts;
        if (bursts != 0 && room != null)
        {
            foreach (var (threshold, cap) in ruleset.EnemyAI_BurstCaps)
            {
                if (threshold < room.roomNumber)
                    continue;
                bursts = Math.Min(bursts, cap);
                break;
            }
        }

        if (weapon.IsMeleeWeapon)
            bursts++;
        if (room != null && room.HasModifier(static rule => rule.ExtraAttacks))
            bursts += ruleset.RoomMod_ExtraAttacks_Amount;
        if (!creature.IsElite)
            return bursts;
        return ruleset.EnemyAI_ForceEliteWeaponBurstCount.TryGetValue(weapon.itemID, out byte forced) ? forced
            : ruleset.EnemyAI_EliteBurstCountAdjustment + bursts * ruleset.EnemyAI_EliteBurstCountMultiplier;
    }

    public void ResetBurstsDoneToZero()
    {
        burstsDone = 0;
        teleportBehindPlayerWithKatana = false;
        StopTell(sendNetworkMessage: true);
    }

    public void StartTell(bool sendNetworkMessage)
    {
        if (!Body.tell.Exists() || sendNetworkMessage && visiblePlayerCreature is { attackAnnouncedTimer.IsDone: false } || !Body.tell.StartTell(Body.profile.tellProfile))
            return;
        visiblePlayerCreature?.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
        tellTimer.SetNewDuration(TellDuration);
        SendTellState(NetworkMessage_SetCreatureTellState.Start, sendNetworkMessage);
    }

    /// <summary>While a long blow lasts, it goes on glowing.</summary>
    public void StopTell(bool sendNetworkMessage)
    {
        if (Body.tell is not { IsShowing: true } tell || Weapon is { IsBusySwinging: true, SwingingIsLongAndIntense: true })
            return;
        tell.FadeOut();
        SendTellState(NetworkMessage_SetCreatureTellState.Stop, sendNetworkMessage);
    }

    private void SendTellState(byte state, bool sendNetworkMessage)
    {
        if (sendNetworkMessage && device.IsHostOrCaptain)
            Others.Hear(Network.message_setCreatureTellState, new(creature.NetID, state, Body.Object.Position));
    }

    private void BeginBloatSequence()
    {
        BloatModule.AffectCreatureAndBeginSequence(creature);
        if (device.HasAIAuthority)
            Others.Hear(Network.message_affectCreatureWithCreatureState, new(creature.NetID, (ushort)CreatureStateID.DoingBloatSequence, -1f));
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after somebody has begun to glow at this hero; the next one waits for it.</summary>
    public readonly Timer attackAnnouncedTimer = new();
}
