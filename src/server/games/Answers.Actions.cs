namespace Cindervale.Server;

// What creatures do is decided by the machine that steers them, and passed on.
internal static partial class Answers
{
    // Units a second.
    private const float MostSpeedOfFlyer = 50f; // no blow throws it half as fast
    private const float MostSpeedOfLeap = 400f; // a scythe takes its owner across the whole screen in a moment, and he may jump on the way

    private const int MostBolts = 2; // of a storm cloud at once

    private static void AnswerActions()
    {
        PassIf(Network.message_makeCreatureFaceDirection, static (from, _) => from.IsCaptain, static it => it.A, // residents turn, too
            static (_, creature, it) => creature.LookTo(it.B));
        Pass(Network.message_makeCreatureJump, static it => it.A, static (_, creature, it) => creature.CurrentBodyWorldPosition = it.B,
            happens: static (_, _, it) => it.C.Length() <= MostSpeedOfLeap);
        // Who carries a key throws it instead of striking.
        Pass(Network.message_setCreatureAttackState, static it => it.creatureNetID, happens: static (game, creature, it) =>
            it.inputActionState != InputActionState.Down || !game.ThrowKey(creature, TemporaryItemThrowEvent.FullThrow));
        Pass(Network.message_setCreatureMovementState, static it => it.A, static (_, creature, it) =>
        {
            (creature.CurrentBodyWorldPosition, creature.movementDirection) = (it.B, it.C);
            if (!creature.holdsUpShield) // behind it he walks backwards, too
                creature.LookTo(it.C);
        });
        Pass(Network.message_setShieldState, static it => it.A, static (game, creature, it) =>
        {
            creature.holdsUpShield = it.B == ShieldState.Raised;
            if (creature.holdsUpShield)
                game.ThrowKey(creature, TemporaryItemThrowEvent.ShieldRaised);
        });
        Pass(Network.message_setCreatureTellState, static it => it.A, static (_, creature, it) => creature.CurrentBodyWorldPosition = it.C);
        // All other states follow from something that everybody sees.
        Pass(Network.message_affectCreatureWithCreatureState, static it => it.A, happens: static (_, creature, it) =>
            creature is { BelongsToAPlayer: false, creatureBodyID: CreatureBodyID.Bloat } && it.B == (ushort)CreatureStateID.DoingBloatSequence);
        Pass(Network.message_makeCreatureExclaim, static it => it.A, static (_, creature, it) => creature.CurrentBodyWorldPosition = it.C);
        // Whoever strikes a flyer tells how it tumbles from there.
        PassIf(Network.message_setCreaturePosition, SteersOrStrikes, static it => it.A, static (_, creature, it) => creature.CurrentBodyWorldPosition = it.B);
        PassIf(Network.message_setCreatureRotationAndAngularVelocity, SteersOrStrikes, static it => it.A, static (_, creature, it) =>
            (creature.rigidbodyRotation, creature.rigidbodyAngularVelocity, creature.velocity, creature.CurrentBodyWorldPosition) = (it.B, it.C, it.D, it.E),
            happens: static (_, creature, it) => creature.IsZavivu && it.D.Length() <= MostSpeedOfFlyer);
        Pass(Network.message_setCreatureAIState, static it => it.A, static (_, creature, it) =>
        {
            if (Enum.IsDefined((CreatureAIState)it.B))
                creature.creatureAIState = (CreatureAIState)it.B;
        });

        Pass(Network.message_makeCreatureDoKatanaTeleport, static it => it.A, static (_, creature, it) =>
            (creature.CurrentBodyWorldPosition, creature.facingWest) = (it.B, !it.C));
        Pass(Network.message_makeBoomerangAboutFace, static it => it.A);
        Pass(Network.message_setCreatureAimTargets, static it => it.creatureNetID, static (_, creature, it) =>
            (creature.aimTargetNetIDs[0], creature.aimTargetNetIDs[1]) = (it.targetNetID_A, it.targetNetID_B));
        Pass(Network.message_setNextBoomerangTarget, static it => it.A);
        Pass(Network.message_doStormCloudAttack, static it => it.parentCreatureNetID, happens: static (_, _, it) => it.targets.Length <= MostBolts);

        ByCaptain(Network.message_setGibPosition, static (game, from, it) =>
        {
            if (game.Run.netIDDatabase.GetGibStruct(it.A) is not { IsBeingHeld: false } gib)
                return;
            (gib.position, gib.velocity) = (it.B, it.C);
            game.TellOthers(from, Network.message_setGibPosition, it);
        });
    }

    /// <summary>Residents of the keep stay where they are, whatever a changed game says.</summary>
    private static bool Steers(Seat from, CreatureStruct creature) =>
        from.IsCaptain && CreatureTemplate.Get(creature.creatureTemplateID) is not { isNPC: true };

    private static bool SteersOrStrikes(Seat from, CreatureStruct creature) => Steers(from, creature) || creature.IsZavivu;
}
