/*
 * Gathers figures about the picture, frame by frame, and turns them into a table row and a story
 * of single events. Look is to be called once after each engine step: it measures the heroes'
 * distance to the edges, then hands the same camera to the checks of foes, of the elite in a duel
 * and of the camera's own movement. Blows, partings and jolts are found by comparison with what
 * the previous call left behind, so skipped frames would falsify them. ToString divides by the
 * number of frames and therefore needs at least one call of Look.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees where heroes and those who strike them stand in the picture, and how calm that is.</summary>
internal sealed class PictureWatch
{
    private const float Close = 2f, VeryClose = 1.2f; // units from a hero to an edge: he is a little higher than the first
    private const int Warning = 24; // frames before a blow in which one must see who strikes
    private const float Near = 8f; // units from a hero: others strike somebody else, or shoot from far away
    /// <summary>
    /// From 0.05 to 0.2 units per frame in the same direction is a change of 0.15 and counts; from
    /// 0.05 to 0.12 does not.
    /// </summary>
    private const float Jolt = 0.1f; // units per frame by which the picture gets faster or slower within a frame

    /// <summary>
    /// For each tell, its seconds since the last blow as read in the previous frame, and for each
    /// frame so far whether its owner's centre was out of view.
    /// </summary>
    private readonly Dictionary<CreatureTell, (float SinceBlow, List<bool> Outside)> foes = [];
    private int frames, close, veryClose, warnings, unseen, jolts;
    private int burns, cutOff, headOff; // frames in which one of the great burns in a duel
    private int flames, flamesCutOff; // of everybody who burns near a hero: frames, and those in which an edge cuts him or his weapon off
    private int parted, partings; // frames, and how often
    private bool wasParted;
    private float sway, zoom, height;
    /// <summary>
    /// Null before the first frame and while the camera shakes: there is then nothing to compare
    /// with.
    /// </summary>
    private (Vector2 Place, Vector2 Speed, float Size)? before;

    public readonly List<string> story = [];

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{100f * close / frames:0.0} % | {100f * veryClose / frames:0.0} % | {100f * unseen / Math.Max(1, warnings):0.0} % | {sway * 60f / frames:0.0} | {zoom * 60f / frames:0.00} | {jolts * 3600f / frames:0} | {100f * cutOff / Math.Max(1, burns):0.0} % | {100f * headOff / Math.Max(1, burns):0.0} % | {burns} | {100f * flamesCutOff / Math.Max(1, flames):0.0} % | {height / frames:0.0} | {100f * parted / frames:0} % | {partings * 3600f / frames:0.0} |");

    /// <summary>After each frame.</summary>
    public void Look(int frame)
    {
        frames++;
        var camera = Camera.Main!;
        height += camera.View.Height;
        bool isParted = camera.Beside != null;
        // Counts the frame in which a parting begins, while parted below counts how long it lasts.
        partings += isParted && !wasParted ? 1 : 0;
        if (isParted != wasParted)
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5} {(isParted ? "the picture parts" : "one picture again")}"));
        parted += isParted ? 1 : 0;
        wasParted = isParted;
        // Stays infinite if no hero can be measured, and such a frame then counts as neither close
        // nor very close.
        float least = float.PositiveInfinity;
        string edge = "";
        foreach (var player in Game.Global.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } || !body.Exists() || player.inView.HasLeft)
                continue;
            var figure = body.ColliderBounds;
            var seen = AboveDisplays(camera.For(figure.Centre));
            // Distances from the hero's bounds to the four edges, negative once he sticks out. The
            // least over all heroes wins, so a frame counts once however many are near an edge. A
            // least of 1.5 is close but not very close.
            foreach (var (name, distance) in ((string, float)[])[("left", figure.Min.X - seen.Min.X), ("right", seen.Max.X - figure.Max.X), ("below", figure.Min.Y - seen.Min.Y), ("above", seen.Max.Y - figure.Max.Y)])
                (least, edge) = distance < least ? (distance, $"{name} of player {player.creature!.creatureStruct.netID}") : (least, edge);
        }

        close += least < Close ? 1 : 0;
        veryClose += least < VeryClose ? 1 : 0;
        if (least < Close)
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5} {least:0.0} {edge}{(Game.Global.greatDuel.IsOn ? ", duel" : "")}"));
        LookAtFoes(frame, camera);
        LookAtGreatOne(frame, camera);
        LookAtPicture(camera);
    }

    /// <summary>
    /// The displays cover the foot of the picture, so its lower edge is raised by their height,
    /// turned from pixels into units: 100 pixels at 50 per unit would be 2 units.
    /// </summary>
    private static Box AboveDisplays(Camera camera) => camera.View is var view ? view with { Min = view.Min.PlusY(GameCamera.HeightOfDisplays / camera.PixelsPerUnit) } : default;

    private void LookAtFoes(int frame, Camera camera)
    {
        foreach (var record in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            if (record is not { factionID: FactionID.Dark, creature.body: { tell: { } tell } body } || !body.Exists())
                continue;
            var view = AboveDisplays(camera.For(body.CenterPointPosition));
            // A foe met for the first time starts at infinity, so any finite time since a blow
            // counts as a new one.
            var (sinceBlow, outside) = foes.TryGetValue(tell, out var known) ? known : (float.PositiveInfinity, []);
            bool isNear = Game.Global.activeHumanPlayers.Exists(player => player is { creature.body: { } hero, inView.HasLeft: false } && Vector2.Distance(hero.CenterPointPosition, body.CenterPointPosition) < Near);
            if (isNear && tell.Threatens)
                (flames, flamesCutOff) = (flames + 1, flamesCutOff + (view.Contains(GreatDuel.FigureOf(body)) ? 0 : 1));
            // The time since a blow grows until the next one; a drop, say from 1.5 to 0, means
            // that he has just struck.
            if (isNear && tell.SecondsSinceBlow < sinceBlow)
            {
                // The present frame is added further down, so these are the 24 before it. A foe
                // with a shorter record still adds 24 warnings, his unrecorded frames counting as
                // seen: 6 outside make 25 %.
                int missing = outside.TakeLast(Warning).Count(static one => one);
                (warnings, unseen) = (warnings + Warning, unseen + missing);
                if (missing > 0)
                    story.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5} {record.creatureTemplateID}{(record.isElite ? "!" : "")} strikes, unseen in {missing} frames, at {body.CenterPointPosition - view.Centre:0.0} of {view.Size:0.0}"));
            }

            // Recorded for distant foes too, so that the frames before a blow are known when a
            // hero comes near.
            outside.Add(!view.Contains(body.CenterPointPosition));
            foes[tell] = (tell.SecondsSinceBlow, outside);
        }
    }

    private void LookAtGreatOne(int frame, Camera camera)
    {
        foreach (var record in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            if (record is not { factionID: FactionID.Dark, isElite: true, creature: { body: { tell.Threatens: true } body } great } || !body.Exists() || !Game.Global.greatDuel.IsOf(great))
                continue;
            // For a box with upright sides, both corners in view mean that all of it is. The
            // weapon widens the box for cutOff alone; headOff asks about body and crest, so a lost
            // weapon is counted but not told in the story.
            var view = AboveDisplays(camera.For(body.CenterPointPosition));
            var figure = body.ColliderBounds.With(body.HeadWithCrest);
            var armed = great.CurrentWeapon is { } weapon ? figure.With(weapon.look.WorldBounds) : figure;
            burns++;
            cutOff += view.Contains(armed.Min) && view.Contains(armed.Max) ? 0 : 1;
            if (view.Contains(figure.Min) && view.Contains(figure.Max))
                continue;
            headOff++;
            story.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5} the great one burns, cut off: {figure.Min - view.Centre:0.0} to {figure.Max - view.Centre:0.0} of {view.Size:0.0}"));
        }
    }

    private void LookAtPicture(Camera camera)
    {
        var place = camera.LooksAt;
        // The tilt is the sign of a shake. Its frames are left out, or they would be taken for
        // sway and jolts.
        if (before is { } last && camera.Object.LocalAngle == 0f) // else it shakes
        {
            var speed = place - last.Place;
            sway += speed.Length();
            zoom += MathF.Abs(camera.Size - last.Size);
            jolts += Vector2.Distance(speed, last.Speed) > Jolt ? 1 : 0;
            before = (place, speed, camera.Size);
            return;
        }

        // A fresh start has speed zero, with which the next frame's speed is compared; nothing is
        // added to the sums in this frame.
        before = camera.Object.LocalAngle == 0f ? (place, Vector2.Zero, camera.Size) : null;
    }
}
