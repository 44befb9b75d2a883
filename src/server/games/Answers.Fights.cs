namespace Cindervale.Server;

// Health, and what is earned in fights.
internal static partial class Answers
{
    private const uint MostDamageAtOnce = 1_000_000;

    private static void AnswerFights()
    {
        On(Network.message_dealDamageToCreature, static (game, from, it) =>
        {
            if (game.Creature(it.A) is not { } victim)
                return true;
            // What heroes suffer is known where they are steered; enemies are struck by everybody, and burst by themselves on every machine.
            if (victim.BelongsToAPlayer && victim.parentPlayerNetID != from.PlayerNetID || it.B is > MostDamageAtOnce and not NetworkMessage_DealDamageToCreature.Deadly)
                return false;
            victim.CurrentBodyWorldPosition = it.D;
            game.Hurt(victim, it.B, it.C);
            return true;
        });

        On(Network.message_healCreature, static (game, from, it) =>
        {
            if (game.Creature(it.A) is not { } creature)
                return true;
            if (!creature.BelongsToAPlayer && !from.IsCaptain || it.C is not ((byte)HealingType.Default or (byte)HealingType.CreatureRevival))
                return false;
            OnlineGame.Measure(creature);
            creature.ReceiveHealing(it.B, showFloatingText: false, tellServer: false);
            game.TellOthers(from, Network.message_healCreature, it);
            return true;
        });

        On(Network.message_applyDebuff, static (game, from, it) =>
        {
            if (game.Creature(it.A) is not { } creature)
                return true;
            if (creature.BelongsToAPlayer && creature.parentPlayerNetID != from.PlayerNetID)
                return false;
            game.TellOthers(from, Network.message_applyDebuff, it);
            return true;
        });

        Pass(Network.message_startRevivingCreature, static it => it.A);
        On(Network.message_reviveCreature, static (game, from, it) =>
        {
            if (it.B != from.PlayerNetID || from.Hero is not { IsAlive: true })
                return true; // an onlooker was faster
            if (game.Creature(it.A) is { BelongsToAPlayer: true } fallen)
                game.StandUp(fallen, from.Player!);
            return true;
        });

        On(Network.message_increaseSoulsForCreature, static (game, from, it) =>
        {
            if (from.Hero is not { } hero || hero.netID != it.A || it.B > NetworkMessage_IncreaseSoulsForCreature.Most)
                return false;
            var left = game.LeftFor(from.PlayerNetID);
            if (it.B > left.Souls)
            {
                Log.Warn($"{game}: {from.Player!.name} picks up a soul that nobody has left.");
                return true;
            }

            left.Souls -= it.B;
            int choicesBefore = hero.pendingRewardSets.Count;
            OnlineGame.Measure(hero); // a new level fills its health
            hero.IncreaseSouls(it.B, game.Run);
            game.Tell(Network.message_increaseSoulsForCreature, it);
            for (int i = choicesBefore; i < hero.pendingRewardSets.Count; i++)
                game.Tell(Network.message_addRewardSetToCreature, new(hero.netID, hero.pendingRewardSets[i]));
            return true;
        });

        On(Network.message_setGoldForCreature, static (game, from, it) =>
        {
            if (from.Hero is not { } hero || hero.netID != it.A)
                return false;
            // Gold is only found here; whoever has less has paid a merchant, and the server knows that already.
            var left = game.LeftFor(from.PlayerNetID);
            uint found = it.B > hero.Gold ? Math.Min(it.B - hero.Gold, left.Gold) : 0;
            if (found == 0)
                return true;
            left.Gold -= found;
            hero.Gold += found;
            game.TellOthers(from, Network.message_setGoldForCreature, new(hero.netID, found));
            return true;
        });

        On(Network.message_restartGame, static (game, _, it) =>
        {
            game.WishToRestart(it.A, it.B);
            return true;
        });
    }
}
