/*
 * Hands out blessings, charms, curses and offerings at the press of a key. Each kind has its own
 * list and its own counter, and Next takes the row the counter points to and moves it on. The gift
 * goes to the run or to the hero, and Tell shows a notification about it.
 */
namespace Cindervale.Desktop;

/// <summary>Gives the hero of the training room whatever a run can bring, one after the other, and tells what each should do.</summary>
internal sealed class Boons : Component
{
    private static readonly InventoryItemID[] runes = [.. Database.simpleItemIDs.Where(static id => id.IsRune())];

    public Creature hero = null!;
    public TrainingGround ground = null!;
    private int blessing, rune, curse, offering;

    public override void FirstFrame() => Tell(null, "Whatever a run can bring", "B a blessing, R a charm, C a curse, J an offering.");

    public override void Frame()
    {
        if (!hero.Exists())
            return;
        var run = Game.Global.currentGameStruct;
        if (Keys.WentDown(KeyCode.B))
        {
            var next = Next(Blessing.All, ref blessing);
            run.ReceiveBlessing(next, out _);
            Tell(next.Picture, next.Name, next.Description);
        }

        if (Keys.WentDown(KeyCode.R))
        {
            var next = new SimpleItemStruct(Next(runes, ref rune)) { quantity = 1 };
            ground.Give(hero, next);
            Tell(next.Picture, next.Name, next.Description);
        }

        if (Keys.WentDown(KeyCode.C))
        {
            var next = Next(Curse.All, ref curse);
            run.AddCurse(next);
            Tell(Game.Global.notificationSystem.icon_curse, $"{next.ID}", next.Sentence_PostReceive);
        }

        if (Keys.WentDown(KeyCode.J))
        {
            var next = Next(OfferingProfile.All, ref offering);
            // Accepting and granting are separate calls, and an offering needs both here: the
            // first enters it in the run, the second brings its gifts.
            run.AcceptOffering(new OfferingStruct(next.offeringID, CurseID.Null, hasBeenUsed: false), addToDebugLog: true);
            run.GrantGiftsOfOffering(next);
            Tell(next.Picture, next.Name, next.Description);
        }
    }

    /// <summary>
    /// The counter only grows and the remainder brings it round: with three rows, counts 0, 1, 2, 3
    /// give rows 0, 1, 2, 0. The list must not be empty, or the division by its length throws.
    /// </summary>
    private static T Next<T>(T[] rows, ref int next) => rows[next++ % rows.Length];
    private static void Tell(Picture? picture, string name, string what) =>
        NotificationSystem.CreateNotification(picture, name, what, NotificationSystem.colorProfile_default);
}
