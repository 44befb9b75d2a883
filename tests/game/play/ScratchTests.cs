/*
 * Surveys rooms 1 to 30 of a seeded run and writes what it finds to a text file. It warps to each
 * room in turn, lists the hero's state, the other creatures and the chests, then slays the dark
 * foes and lets the game run on for a moment. Logged warnings and errors go into the same text. It
 * asserts nothing itself; its result is the report, written after the last room.
 */
namespace Cindervale.Tests;

public sealed class ScratchTests : GameTest
{
    [TestCase("vale")]
    public void Survey(string seed)
    {
        Game.gameSetup.seed = seed;
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Database.DefaultRuleset.ID);
        Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        var o = new System.Text.StringBuilder();
        // Messages land in the report in the order they come, so those from a warp stand above the
        // line of the room it leads to. Stack traces are added just for messages about a missing
        // picture.
        Log.Written += m => { if (m.Type is LogType.Error or LogType.Exception || m.Type == LogType.Warning) { o.AppendLine($"   {m.Type} {m.Text}"); if (m.Text.Contains("no picture")) o.AppendLine(m.StackTrace); } };
        var run = Game.currentGameStruct;
        for (ushort r = 1; r <= 30; r++)
        {
            Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, r, LoadingSpeed.Regular, true, false, DungeonRoomLoadType.DevCommandWarp);
            Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
            // Gathered afresh in each room from the active objects of the scene. The hero is among
            // what may be found, so both loops below pass over him.
            var all = new List<Creature>();
            foreach (var root in Scene.Roots)
                root.GetAllBelow(all, alsoInactive: false);
            var hero = Game.activeHumanPlayers[0].creature!;
            o.AppendLine($"room {r}: hero L{hero.creatureStruct!.level} health {hero.creatureStruct!.MaxHealth} souls {hero.creatureStruct!.Souls}/{hero.creatureStruct!.MaxSouls} gold {hero.creatureStruct!.Gold}");
            foreach (var c in all)
            {
                if (c == hero) continue;
                o.Append($"  {c.creatureStruct!.creatureBodyID} h{c.creatureStruct!.MaxHealth}");
            }
            o.AppendLine();
            var chests = new List<DungeonRoomObject_TreasureChest>();
            foreach (var root in Scene.Roots)
                root.GetAllBelow(chests, alsoInactive: false);
            foreach (var c in chests)
            {
                var i = c.ItemStruct!;
                // Read for its effect alone: whatever loading the picture logs then stands right
                // above the line of this chest.
                _ = i.Picture;
                o.AppendLine($"    CHEST {i.Name} {i.itemID} damage {i.BaseDamageAsPlayerWeapon} shield {i.BaseHealthAsPlayerShield} mods {i.ToString()}");
            }
            // The blow is dealt in the hero's name. What he gains by it during the 1.5 seconds
            // below can show in the numbers of the next room.
            foreach (var c in all)
                if (c != hero && c.Exists() && c.creatureStruct is { IsAlive: true, factionID: FactionID.Dark } v) v.ReceiveDamage(hero, hero.Object.Position, new DamageBlob(1000000), null, default);
            Engine.Run(1.5f);
        }
        // The folder has to exist already, as WriteAllText creates the file but no folder.
        System.IO.File.WriteAllText("/tmp/eyes9/survey.txt", o.ToString());
    }
}
