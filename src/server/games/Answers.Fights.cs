namespace Cindervale.Server;

// Health, and what is earned in fights.
internal static partial class Answers
{
    private const uint MostDamageAtOnce = 1_000_000;

    private static void AnswerFights()
    {
        On(Network.message_dealDamageToCreature, static (game, from, it) =>
        {
            // What heroes suffer is known where they are steered; enemies are struck by everybody, and burst by themselves on every machine. Who is struck, and
            // how hard, may follow from what others have said: nothing of it is a fault.
            if (game.Creature(it.A) is not { IsSparedKitten: false } victim || victim.BelongsToAPlayer && victim.parentPlayerNetID != from.PlayerNetID
                || CreatureTemplate.Get(victim.creatureTemplateID) is { isNPC: true } // nobody could strike them
                || it.B is > MostDamageAtOnce and not NetworkMessage_DealDamageToCreature.Deadly
                || victim.BelongsToAPlayer && game.Run.PartyHasTouchedKittenStatue) // that run ended with everybody alive
            {
                return;
            }

            victim.CurrentBodyWorldPosition = it.D;
            game.Hurt(victim, it.B, it.C);
        });

        On(Network.message_healCreature, static (game, from, it) =>
        {
            Never(!Enum.IsDefined((HealingType)it.C));
            // Only the server raises the dead: it has done so before anybody's machine could.
            if (game.Creature(it.A) is not { IsAlive: true } creature || it.C == (byte)HealingType.CreatureRevival
                || !creature.BelongsToAPlayer && !from.IsCaptain)
            {
                return;
            }

            creature.Measure();
            creature.ReceiveHealing(it.B, showFloatingText: false, tellServer: false, (HealingType)it.C);
            game.TellOthers(from, Network.message_healCreature, it);
            game.OnHealthChanged(creature);
        });

        On(Network.message_countHealFromCindervale, static (game, from, it) =>
        {
            game.Run.healsFromCindervale++;
            game.TellOthers(from, Network.message_countHealFromCindervale, it);
        });

        On(Network.message_applyDebuff, static (game, from, it) =>
        {
            if (game.Creature(it.A) is not { } creature)
                return;
            Never(creature.BelongsToAPlayer && creature.parentPlayerNetID != from.PlayerNetID);
            if (Befalls(creature, it.B.damageProfile_debuff, game.Run.Ruleset))
                game.TellOthers(from, Network.message_applyDebuff, it);
        });

        Pass(Network.message_startRevivingCreature, static it => it.A,
            happens: static (_, _, it) => (CreatureReviveAction)it.C is CreatureReviveAction.Starting or CreatureReviveAction.StoppingPrematurely);
        On(Network.message_reviveCreature, static (game, from, it) =>
        {
            // Every machine asks as soon as its bar is full. The helper's own counts.
            if (it.B == from.PlayerNetID && from.Hero is { IsAlive: true } && game.Creature(it.A) is { BelongsToAPlayer: true } fallen)
                game.StandUp(fallen, from.Player!);
        });

        ByHero(Network.message_increaseSoulsForCreature, static it => it.A, static (game, from, hero, it) =>
        {
            Never(it.B > NetworkMessage_IncreaseSoulsForCreature.Most);
            var left = game.LeftFor(from.PlayerNetID);
            if (it.B > left.Souls)
            {
                from.Note($"{from.Player!.name} picks up a soul that nobody has left in {game}", LogType.Warning);
                return;
            }

            left.Souls -= it.B;
            int choicesBefore = hero.pendingRewardSets.Count;
            hero.Measure(); // a new level fills its health
            hero.IncreaseSouls(it.B, game.Run);
            game.Tell(Network.message_increaseSoulsForCreature, it);
            for (int i = choicesBefore; i < hero.pendingRewardSets.Count; i++)
                game.Tell(Network.message_addRewardSetToCreature, new(hero.netID, hero.pendingRewardSets[i]));
        });

        ByHero(Network.message_setGoldForCreature, static it => it.A, static (game, from, hero, it) =>
        {
            // Gold is only found here; whoever has less has paid a merchant, and the server knows that already.
            var left = game.LeftFor(from.PlayerNetID);
            uint found = it.B > hero.Gold ? Math.Min(it.B - hero.Gold, left.Gold) : 0;
            if (found == 0)
                return;
            left.Gold -= found;
            hero.Gold += found;
            game.TellOthers(from, Network.message_setGoldForCreature, new(hero.netID, found));
        });

        On(Network.message_restartGame, static (game, _, it) => game.WishToRestart(it.A, it.B));
    }

    /// <summary>Blows stun and poison; whatever else a hero feels, he has drunk.</summary>
    private static bool Befalls(CreatureStruct creature, DamageProfile_Debuff debuff, Ruleset ruleset) => debuff.debuffID switch
    {
        DebuffID.Stunned => debuff.duration is > 0f and <= FloatConsts.DefaultStunDuration,
        DebuffID.Poisoned => debuff.customUIntA <= MostDamageAtOnce && debuff == DamageProfile_Debuff.CreateDamageProfileForPoison(debuff.customUIntA),
        _ => creature.BelongsToAPlayer && Array.Exists(VesselExtension.All,
            potion => potion.debuffID == debuff.debuffID && ruleset.GetSpecialPotionBuffDuration(potion.id) == debuff.duration),
    };
}
