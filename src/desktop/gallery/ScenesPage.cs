/*
 * Starts the game as usual and adds a Director that turns number keys into scenes. On the title
 * screen a key enters the dungeon with one or two heroes; after that, others start a scripted
 * sequence, free a kitten or accept an offering. Scenes with a kitten or pedestal first put a
 * record into the run's database, then make the object from it and start its sequence at once. All
 * keys are read in Frame, behind checks that no other scene or room change is going on.
 */
namespace Cindervale.Desktop;

/// <summary>Every scene, in the room where runs begin. With "-host" and "-join" behind it, the raid (8) plays for everybody.</summary>
internal static class ScenesPage
{
    public static void Build()
    {
        StartScene.Build();
        new SceneObject("scenes").Add<Director>();
    }

    private sealed class Director : Component
    {
        public override void Frame()
        {
            var game = Game.Global;
            // The null check keeps two states that aren't there yet from counting as equal.
            if (game.GameState != null && game.GameState == Database.Global.gameState_showingTitleScreen)
            {
                // 0 enters with one hero, 9 with two.
                int heroes = Keys.WentDown(KeyCode.Digit0) ? 1 : Keys.WentDown(KeyCode.Digit9) ? 2 : 0;
                if (heroes == 0)
                    return;
                game.gameSetup.EnterDungeonForTrial(heroes);
                game.HandOutInputDevices();
                return;
            }

            // A scene needs heroes who are in a room and free to be moved, so nothing starts
            // during a fade or another cutscene.
            if (!game.PlayerIsRompingThroughDungeon || game.dungeonRoomTransitioner.IsActiveOrFading || game.cutscene.IsActive)
                return;
            // Stands before the online check, as the one scene that also works in a shared game.
            if (Keys.WentDown(KeyCode.Digit8))
                ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomKittenSnatching);
            if (Device.Global.isOnline)
                return; // the others need somebody who calls the server
            if (Keys.WentDown(KeyCode.Digit1))
            {
                Gather(new Vector2(6.2f, -1f)); // whoever begins it stands at the door
                ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomIntro_v2);
            }

            if (Keys.WentDown(KeyCode.Digit2))
                FreeKitten(game);
            for (int i = 0; i < offerings.Length; i++)
            {
                // Keys 3 to 7 for the five offerings. A sixth would fall on 8, which already
                // starts the raid.
                if (Keys.WentDown(KeyCode.Digit3 + i))
                    Accept(game, offerings[i]);
            }
        }

        private static readonly (OfferingID, CurseID)[] offerings =
        [
            (OfferingID.AttackPowerSword_Rank2, CurseID.MagesSpawnInPairs), (OfferingID.HeartPiece_Large, CurseID.Null),
            (OfferingID.StoneOfDazoviz, CurseID.Null), (OfferingID.ConchShell_Rank1, CurseID.Null), (OfferingID.Faerie, CurseID.Null),
        ];

        /// <summary>The first hero stands there, the others behind him.</summary>
        private static void Gather(Vector2 cell)
        {
            // The cell is turned into world units first, so the 1.5 between heroes is in world
            // units too.
            var place = SpawnVector.ToWorldPosition(cell);
            foreach (var player in Game.Global.activeHumanPlayers)
            {
                player.creature!.body!.Object.Position = place;
                place.X -= 1.5f;
            }
        }

        /// <summary>At home there is room beside the stairs; elsewhere, whoever tries it stands where it fits.</summary>
        private static Vector2 CellBesideHero(Game game)
        {
            if (game.currentGameStruct.CurrentRoomNumber > 0)
                return (game.GetFirstActiveHumanPlayer()!.creature!.body!.Object.Position / DungeonRoom.Scale) + new Vector2(1.2f, 0.5f);
            Gather(new Vector2(-0.9f, -1f));
            return new Vector2(0.3f, -1f);
        }

        private static void FreeKitten(Game game)
        {
            var run = game.currentGameStruct;
            // Faces west because the hero stands on that side.
            var record = CreatureTemplate.Get(CreatureTemplateID.LockedAreaKitten)!.CreateNpcCreatureStruct(CellBesideHero(game), faceWest: true);
            (record.blessingIDToGrant, record.parentDungeonRoomNetID) = (BlessingID.LeafShield, run.currentDungeonRoomNetID);
            run.netIDDatabase.InsertNewStruct(record, NetIDType.Master);
            // The creature is made without AI, so it doesn't wander off by itself while the
            // sequence needs it.
            ScriptedSequenceStarter.Begin(Creature.InstantiateCreature(record, allowAI: false)!.body!, ScriptedSequenceID.RescueKittenAndReceiveBlessing);
        }

        private static void Accept(Game game, (OfferingID ID, CurseID CurseID) offering)
        {
            var run = game.currentGameStruct;
            var record = new PedestalStruct(
                CellBesideHero(game), new OfferingStruct(offering.ID, offering.CurseID, hasBeenUsed: false), NetID.zero, maskCurse: false)
            {
                parentDungeonRoomNetID = run.currentDungeonRoomNetID,
            };
            // The record goes into the database before the pedestal is made from it. The opening
            // then starts right away, without waiting for a hero to use the pedestal.
            run.netIDDatabase.InsertNewStruct(record, NetIDType.Master);
            ((Pedestal)game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(record)!).DoOpeningSequence();
        }
    }
}
