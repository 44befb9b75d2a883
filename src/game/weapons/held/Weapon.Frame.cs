namespace Cindervale;

// The road of an attack, once in each frame in which its owner can act.
public abstract partial class Weapon
{
    public override void OnUpdate()
    {
        if (creature is not { } owner || CreatureBody is not { } body)
            return;
        // The weapon hangs on a figure that may turn head over heels. It strikes and shoots forward all the same.
        var figure = body.spinner.Object;
        float turned = figure.LocalAngle;
        figure.LocalAngle = 0f;
        Drive(owner, body);
        figure.LocalAngle = turned;
    }

    private void Drive(Creature owner, CreatureBody body)
    {
        if (!OkayToAttack)
        {
            OnWeaponUpdate(); // a blow that has begun comes to its end
            return;
        }

        // Nobody is struck by somebody whom he cannot see.
        if (!device.isOnline && !body.IsCompletelyVisible(checkUiObstruction: false))
            return;
        if (hunterMarkAoeModule != null)
        {
            hunterMarkAoeModule.MarkNearbyCreatures();
        }
        else if (ZavivuBuzzsawModule is { } buzzsaw)
        {
            buzzsaw.OnWeaponUpdate();
            return;
        }

        DoAutoAimHunterMarkStuff();
        bool attacked = false, sendNetworkActionState = false;
        if (body.requests.attackIsDown || body.attackAgain || body.requests.network_attackIsDown)
        {
            body.attackAgain = false;
            OnAttackIsDown(out attacked, out sendNetworkActionState);
            OnAttackIsHeld();
        }
        else if (body.requests.attackIsHeld || body.network_attackIsHeld)
        {
            OnAttackIsHeld();
        }

        if (MeleeWeaponFinishedSwinging)
        {
            attacked = true;
            OnAttacked();
        }
        else if (attacked)
        {
            OnAttacked();
        }

        if (sendNetworkActionState && owner.IsControlledByDevice)
            Others.Hear(Network.message_setCreatureAttackState, new(owner.NetID, InputActionState.Down, (ushort)newWeaponSeed));
        OnWeaponUpdate();
        if (!attacked)
            return;
        if (owner.player.Exists())
            owner.player.HideWeaponModifierUI();
        timer_canAttackAgain.SetNewDuration(AttackDelay);
        if (owner.creatureStruct is { journal: { } journal, ParentDungeonRoomStruct: { } room })
            journal.RecordEvent_LaunchedAttack(room.roomNumber);
    }
}
