namespace Cindervale;

// What happens to heroes and their foes.
public sealed partial class DevCommand
{
    private const float DebuffDuration = 10f; // seconds
    private const uint SmallHit = 3; // health

    private static readonly GibID[] pieces =
    [
        GibID.Key_Yellow, GibID.Key_White, GibID.SmallHeart, GibID.Treasure_GoldCoin_Value1,
        GibID.Treasure_BlueGem_Value5, GibID.Treasure_RedGem_Value20, GibID.SkullToken, GibID.Soul,
    ];

    private static IEnumerable<DevCommand> ForHeroes()
    {
        yield return Toggle("Nullify All Damage", cheats.nullifyAllDamage);
        yield return InRun("Heal", static () => ForEach(static hero => hero.ReceiveHealing(hero.MaxHealth, showFloatingText: true, tellServer: false)));
        yield return InRun("Level Up", static () => ForEach(static hero => hero.LevelUp(Run)));
        yield return InRun("Slay Enemies", SlayEnemies);
        yield return InRun("Receive Damage", static () => ForEach(static hero => BeHit(hero, hero.creature!.body!.Object.Position)));
        yield return InRun("Receive Damage And Heal", static () => ForEach(static hero =>
        {
            BeHit(hero, Vector2.Zero);
            hero.ReceiveHealing(SmallHit, showFloatingText: true, tellServer: false);
        }));

        foreach (var blessing in Blessing.All)
        {
            yield return InRun($"Receive Blessing {blessing.ID}", () =>
            {
                Run.ReceiveBlessing(blessing, out _);
                Log.Info($"Received blessing: {blessing.ID}");
            }, With("DevCommand_ReceiveBlessing", () => blessing.Name));
        }

        foreach (var curse in Curse.All)
            yield return InRun($"Add Curse {curse.ID}", () => Run.AddCurse(curse), With("DevCommand_ApplyCurse", curse.ID));
        foreach (var debuff in Debuff.All)
        {
            var profile = debuff.Poisons
                ? DamageProfile_Debuff.CreateDamageProfileForPoison(SmallHit)
                : new DamageProfile_Debuff(debuff.DebuffID, DebuffDuration);
            yield return InRun($"Apply Debuff {debuff.DebuffID}",
                () => FirstHero.ApplyDebuff(profile, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false),
                With("DevCommand_ApplyDebuff", () => debuff.Name));
        }

        foreach (var skill in SkillProfile.All)
        {
            yield return InRun(
                $"Learn Skill {skill.skillID}", () => ForEach(hero => hero.LearnOrUpgradeSkill(skill.skillID)), With("Skill_LearnSkill", () => skill.Name));
        }

        yield return InRun("Reset Skills", static () => ForEach(static hero => hero.ResetSkills()));
        foreach (var body in CreatureBodyProfile.All)
            yield return InRun($"Apply Creature Body: {body.id}", () => ApplyBody(body.id));
    }

    private static IEnumerable<DevCommand> ForCreatures()
    {
        yield return SwitchOn("Enemies Stand Still", cheats.enemiesStandStill);
        yield return InRun("Disable Enemy AI", static () =>
        {
            foreach (var foe in Faction.Get(FactionID.Dark)!.creaturesInRoom)
                foe.ai.Enabled = false;
        });
        yield return InRun("Show Creature Info", static () => game.devCreatureInfoCanvas.CreateLabelsForCreatures());
        foreach (var template in CreatureTemplate.All.Where(static template => template.id != CreatureTemplateID.Custom))
        {
            string Name() => GetString("DevCommand_SpawnCreature").Replace("[creature_name]", template.Name, StringComparison.Ordinal);
            yield return new($"Spawn Creature {template.id}", () => SpawnCreature(template, KittenFurColorID.DefaultOrange), Name)
            {
                NeedsRun = true,
                IsForServersToo = true,
            };
        }

        foreach (var piece in pieces)
            yield return InRun($"Spawn Gib {piece}", () => SpawnGib(piece));
        for (int player = 0; player < CouchCoopPlayers; player++)
        {
            int index = player;
            yield return InRun($"Spawn Soul (CouchCoopPlayerIndex {index})", () => (SpawnGib(GibID.Soul) as Gib_Soul)?.ApplyColors(index));
        }
    }

    #region What they do

    private const int CouchCoopPlayers = 4;

    private static void BeHit(CreatureStruct hero, Vector2 fromPosition) =>
        hero.ReceiveDamage(null, fromPosition, new DamageBlob(SmallHit), null, new LastHitInfo(InventoryItemID.Null, ElementID.Physical, FactionID.Dark));

    /// <summary>Bosses are left to their scenes.</summary>
    private static void SlayEnemies()
    {
        var from = FirstBody.CenterPointPosition;
        foreach (var foe in Run.netIDDatabase.GetCreatureStructsForDungeonRoom(Room.netID))
        {
            if (foe is { factionID: FactionID.Dark, isBoss: false } && foe.creature.Exists())
                foe.creature.SlayOrFallOver(from, forceZavivuExplosionNow: true);
        }
    }

    private static void ApplyBody(CreatureBodyID bodyID)
    {
        foreach (var hero in Heroes.Where(hero => hero.creatureBodyID != bodyID))
        {
            if (hero.creature!.ApplyBody(bodyID, isMidGame: true, MethodCaller.DevCommand_ApplyCreatureBody))
                hero.creatureBodyID = bodyID;
        }

        game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
    }

    /// <summary>Some steps before the first player.</summary>
    private static Vector2 InFrontOfFirstHero(float up) => FirstBody.Object.Position + new Vector2(FirstBody.IsFacingWest ? -2f : 2f, up);

    private static bool SpawnCreature(CreatureTemplate template, KittenFurColorID furColorID)
    {
        var place = InFrontOfFirstHero(up: 0.5f);
        if (device.isOnline)
        {
            Network.message_spawnCreature.SendToServer(new((ushort)template.id, place));
            return true;
        }

        var record = Conjuring.NewFoe(template, place);
        record.forceKittenFurColorID = furColorID;
        if (Conjuring.Summon(record, game.dungeonRoom.allowAI) == null)
            return false;
        Room.journal_enemiesSpawned++;
        Run.RecalculateCreatureAlterants(recalculateAllCreatures: true);
        return true;
    }

    private static Gib? SpawnGib(GibID id)
    {
        var gib = Conjuring.Drop(id, InFrontOfFirstHero(up: 1f));
        if (gib?.gibStruct is GibStruct_Soul soul)
            soul.targetCreatureNetID = FirstHero.netID;
        return gib;
    }

    #endregion
}
