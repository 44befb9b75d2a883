/*
 * Paces a creature's attacks through repeated calls. AttackInRange checks sight, rest and facing,
 * then hands over to DoAttack, where one pass waits for the tell, strikes once and sets a waiting
 * state, or ends the row. burstsDone carries the row from pass to pass, and CountBursts works out
 * its length afresh each time. tellTimer holds back the first blow, attackingTimer spaces the next
 * ones, and restTimer keeps AttackInRange from starting another row too soon.
 */
namespace Cindervale;

// Announces an attack, strikes a few times, rests.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float MeleeHold = 0.13f;
    private const float MeleePause = 0.14f;
    private const float RangedPause = 0.19f;
    private const float minPauseDurationAfterAttacking = 2.25f;
    private const float maxPauseDurationAfterAttacking = 2.75f;
    private const float RestGainedByTell = 0.55f; // it will stand and glow for so long before the next attack

    private readonly Timer tellTimer = new();
    private readonly Timer attackingTimer = new();
    private readonly Timer restTimer = new();
    /// <summary>
    /// Blows counted in the current row. Only at 0 may DoAttack start a tell.
    /// </summary>
    private byte burstsDone;

    private bool IsCloseEnoughToStartTellFromFarAway => Weapon is { } weapon && weapon.IsCloseEnoughToStartTellFromFarAway(this, lastKnownPositionOfTarget);
    private bool WaitingForWeaponToFinish => Weapon is { IsBusySwinging: true };

    /// <summary>Without a weapon it is always close enough, and never strikes.</summary>
    private bool IsCloseEnoughToAttack => Weapon is not { } weapon || weapon.IsCloseEnoughToAttackAsAI(this, lastKnownPositionOfTarget);

    private void AttackInRange()
    {
        if (!SeesTarget)
        {
            BeginPatrollingIfNeeded();
            return;
        }

        // Perhaps it is above a gap in which it would get stuck.
        if (CanWalk && !creature.IsFlinching && (Body.IsAlmostOnLedge || !bodyIs.FacingSomethingSolid && Body.IsOverChasm))
            SetPendingMovementDirectionToDirectionWeAreFacing();
        // The unchecked access to the hero's body relies on the SeesTarget test above.
        if (restTimer.IsDone && Body.IsFacingX(visiblePlayerCreature!.body!.CenterPointPosition.X))
            DoAttack();
    }

    private void DoAttack()
    {
        // Comes before tell and weapon and sets neither state nor rest, so a later call may end up
        // here again; BeginBloatSequence ignores the repeat.
        if (Body.bloatModule.Exists())
        {
            BeginBloatSequence();
            return;
        }

        var tell = Body.tell;
        // Without a tell it strikes at once. Later blows of a row pass as well while the tell
        // still shows, since DoAttack stops it only when the row ends.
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
                // Updates again within this call, so the holding state and its timer have to be
                // set before.
                OnUpdate(respondingToNearbyCreatureExclaimer: false);
                return;
            }

            // What it held ends with the blows before: only shots end with one more.
            if (weapon.IsMeleeWeapon)
                Body.requests.attackIsDown = false;
            ResetBurstsDoneToZero();
        }

        state = CreatureAIState.Pursuing;
        // With a tell, 2.25 to 2.75 seconds become 1.70 to 2.20; a multiplier of 2 then makes that
        // 3.40 to 4.40.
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
            // The first threshold not below the room number decides, so the order matters: with
            // (3, 1) and (6, 2), room 4 gets a cap of 2. Beyond the last threshold nothing is
            // capped.
            foreach (var (threshold, cap) in ruleset.EnemyAI_BurstCaps)
            {
                if (threshold < room.roomNumber)
                    continue;
                bursts = Math.Min(bursts, cap);
                break;
            }
        }

        // The last pass of a melee row only lets go: 2 bursts make a count of 3, two passes that
        // hold and one that releases.
        if (weapon.IsMeleeWeapon)
            bursts++;
        if (room != null && room.HasModifier(static rule => rule.ExtraAttacks))
            bursts += ruleset.RoomMod_ExtraAttacks_Amount;
        if (!creature.IsElite)
            return bursts;
        // A forced count replaces everything added above, the releasing pass of a melee weapon
        // included.
        return ruleset.EnemyAI_ForceEliteWeaponBurstCount.TryGetValue(weapon.itemID, out byte forced) ? forced
            : ruleset.EnemyAI_EliteBurstCountAdjustment + bursts * ruleset.EnemyAI_EliteBurstCountMultiplier;
    }

    private void ResetBurstsDoneToZero()
    {
        burstsDone = 0;
        teleportBehindPlayerWithKatana = false;
        StopTell(sendNetworkMessage: true);
    }

    public void StartTell(bool sendNetworkMessage)
    {
        // If the tell refuses to start, the timer keeps its time and no message goes out.
        if (!Body.tell.Exists() || !Body.tell.StartTell(Body.profile.tellProfile))
            return;
        tellTimer.SetNewDuration(CreatureTell.TotalDuration);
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

    /// <summary>Nobody stops it any more.</summary>
    private void BeginBloatSequence()
    {
        if (creature.StateStackContains(CreatureStateID.DoingBloatSequence))
            return;
        CreatureState.AffectCreature(db.creatureState_doingBloatSequence, creature, duration: -1f);
        // The state is applied here in any case, but only the machine with authority tells the
        // others.
        if (device.HasAIAuthority)
            Others.Hear(Network.message_affectCreatureWithCreatureState, new(creature.NetID, (ushort)CreatureStateID.DoingBloatSequence, -1f));
    }
}
