/*
 * Plays one act of the stage in an endless round. SetTheScene puts figures, props and counters in
 * order for the current act and needs what Build has made; then GoOn, called with the time passed,
 * performs the cues that are due, moves whatever is in motion and lets shaking and numbers die
 * away. A blow takes a detour: the Swing cue starts an animation, and its "slash" moment comes
 * back through OnMoment, which calls Strike. Settings are read from app.options at the time of
 * use, and FollowSettings removes what a changed one no longer allows.
 */
namespace Cindervale;

// What happens on it. The settings count here as they do in a room, so whoever changes one sees it at once.
public sealed partial class MenuStage
{
    private const int LimitPerPiece = 25; // of the settings for debris and stains, which count whole rooms
    private const int CommonSparks = 25, DropsOfBlood = 25, HealingSigns = 16;
    private const float ToadPlace = 0.95f, ChestPlace = 1.1f, FriendBefore = 2.1f, FriendBehind = 2.6f, FriendSpeed = 2.6f;
    private const float ThingPlace = 1.1f;
    private const float AnvilPlace = 0.35f, HeightOfAnvil = 0.86f, SmithPlace = 1.95f;
    private const float ShotHeight = 0.74f, ShotSpeed = 9f, BeforeHero = 0.74f, BeforeShield = 0.6f; // units, and units a second
    private const float Shaking = 0.3f, ShakeOfRoom = 0.14f, ShakeOfPanel = 7f; // seconds, units, canvas units
    private const float NumberSeconds = 0.9f;
    private const float OpenLid = 75f; // degrees

    /// <summary>
    /// The order is that of the wheel's slots, which BuildWheel makes from this list and TakeWeapon
    /// marks by index. BuildWheel divides by the length less one, so at least two are needed.
    /// </summary>
    private static readonly string[] weapons =
    [
        "weapon/axe", "weapon/katana_fire", "weapon/elemental_staff_arcane", "weapon/katana_lightning", "weapon/boomerang",
    ];
    private static readonly string[] blows = ["27", "31", "24", "38", "29"];
    private static readonly string[] partsOfToad = ["enemy/kiln_toad/head", "enemy/kiln_toad/leg", "enemy/kiln_toad/torso", "enemy/kiln_toad/leg"];
    private static readonly string[] treasure = ["pickup/coin", "pickup/gem", "pickup/coin", "pickup/heart", "pickup/coin"];
    private static readonly Color harm = Color.Hex("#ffe14a"), healing = Color.Hex("#8df07a");

    private StageAct act = StageAct.Waiting;
    private bool isSet;
    private float time;
    /// <summary>
    /// nextCue is the first cue not yet performed in this round. nextPiece and nextStain count
    /// upwards through an act, and their remainder picks the one to use. SetTheScene leaves blow
    /// alone, so the numbers go on from act to act.
    /// </summary>
    private int nextCue, weapon, blow, nextPiece, nextStain;
    private float roomShakes, panelShakes, numberAge = NumberSeconds;
    private bool lidIsOpen;

    /// <summary>Something that was thrown, and lies where it fell.</summary>
    private sealed class Piece(Sprite sprite)
    {
        private const float Gravity = 19.6f, Rest = 0.12f;

        /// <summary>
        /// Zero means that it lies still, and Fly then leaves it alone.
        /// </summary>
        private Vector2 speed;
        private float spin;

        public bool IsThere { get => sprite.Object.Active; set => sprite.Object.Active = value; }

        public void Throw(string picture, Vector2 from, Vector2 newSpeed)
        {
            sprite.Picture = Pictures.Get(picture);
            // Position, speed and picture are replaced even in mid-flight, so a piece can be
            // thrown again at any time. Only its angle carries over from the last flight.
            sprite.Object.LocalPosition = from;
            (speed, spin) = (newSpeed, -90f * newSpeed.X);
            IsThere = true;
        }

        public void Fly(float delta)
        {
            if (!IsThere || speed == Vector2.Zero)
                return;
            // Speed changes before the place does. Once the piece sinks to Rest it is put exactly
            // there and its speed becomes zero, so a long frame cannot drive it through the floor.
            speed.Y -= Gravity * delta;
            var at = sprite.Object.LocalPosition + speed * delta;
            sprite.Object.LocalAngle += spin * delta;
            if (at.Y <= Rest)
                (at.Y, speed) = (Rest, Vector2.Zero);
            sprite.Object.LocalPosition = at;
        }
    }

    private static float Chance(float from, float to) => game.seedFactory_generic.GetRandomFloat(from, to);

    /// <summary>
    /// Particles want world positions, while figures and props are placed relative to the stage,
    /// which stands far from the origin.
    /// </summary>
    private Vector2 InWorld(float x, float y) => place!.Position + new Vector2(x, y);

    /// <summary>As the act begins, whatever was shown before.</summary>
    private void SetTheScene()
    {
        isSet = true;
        (time, nextCue, weapon, nextPiece, nextStain) = (0f, 0, 0, 0, 0);
        (numberAge, roomShakes, panelShakes, lidIsOpen) = (NumberSeconds, 0f, 0f, false);
        camera.Object.LocalPosition = CameraAtRest;
        hero.Calm();
        (hero.x, hero.speed, hero.looksLeft, hero.isBraced) = (act.Place, act.Walk, act.Walk < 0f, act.HoldsShield);
        hero.puppet.Hold(weapons[weapon]);
        // The copy belongs to one act and is destroyed before the next is made, or copies would
        // pile up under the stage.
        thing?.Destroy();
        thing = CopyThing(act.Thing);
        // The "or" patterns belong together, so a thing keeps the kitten away with all three
        // partners. With the smith it sits on the anvil, otherwise on the floor before or behind
        // the hero.
        kitten.IsThere = thing == null && act.Partner is StagePartner.Kitten or StagePartner.KittenBehind or StagePartner.Smith;
        (kitten.x, kitten.seat, kitten.looksLeft) = act.Partner switch
        {
            StagePartner.KittenBehind => (act.Place - 1.25f, 0f, false),
            StagePartner.Smith => (AnvilPlace, HeightOfAnvil, true),
            _ => (1.3f, 0f, true),
        };
        friend.Calm();
        (friend.IsThere, friend.x, friend.looksLeft) = (act.Partner == StagePartner.Friend, act.Place + FriendBefore, false);
        smith.Calm();
        (smith.IsThere, smith.x, smith.looksLeft) = (act.Partner == StagePartner.Smith, SmithPlace, true);
        anvil.Active = smith.IsThere;
        toad.Calm();
        (toad.IsThere, toad.x, toad.looksLeft) = (act.Partner == StagePartner.Toad, ToadPlace, true);
        chest.Active = act.Partner == StagePartner.Chest;
        lid.LocalAngle = 0f;
        wheel.Active = act.Partner == StagePartner.Wheel;
        shield.Active = act.HoldsShield;
        // Set from the hero's starting place and not moved again during the act.
        shield.LocalPosition = new Vector2(act.Place + BeforeHero, shield.LocalPosition.Y);
        shot.Active = soot.Object.Active = false;
        particles.Clear();
        foreach (var piece in pieces)
            piece.IsThere = false;
        foreach (var stain in stains)
            stain.Object.Active = false;
    }

    private void GoOn(float delta)
    {
        time += delta;
        // A long frame may pass several cues; the loop performs them in order, none twice. This
        // needs Cues sorted by At, as it stops at the first that is not yet due.
        for (; nextCue < act.Cues.Length && time >= act.Cues[nextCue].At; nextCue++)
            Perform(act.Cues[nextCue].Cue);
        // The cues come first, so one at the very end of the round is still performed. Starting
        // over does not set the scene again: weapon, pieces and stains carry on, and what a cue
        // changed stays so until another cue changes it back.
        if (time >= act.Round)
            (time, nextCue) = (0f, 0);

        // Whoever walks out on one side comes in on the other. With a HalfWidth of 3 the edge is
        // 3.8, and a hero at 3.9 is put at -3.8, which is not beyond the edge and so does not
        // throw him back.
        float edge = HalfWidth + 0.8f;
        if (MathF.Abs(hero.x) > edge)
            hero.x = -MathF.CopySign(edge, hero.x);
        // The others get this clock at another rate or with an offset, so that they do not move in
        // step with the hero.
        float now = Clock.UnscaledTime;
        hero.Frame(now, delta);
        if (friend.IsThere)
            MoveFriend(now, delta);
        if (smith.IsThere)
            smith.Frame(0.9f * now + 3f, delta);
        if (kitten.IsThere)
            kitten.Frame(1.3f * now + 1f, delta);
        if (toad.IsThere)
            toad.Frame(0.8f * now, delta);
        foreach (var piece in pieces)
            piece.Fly(delta);
        if (shot.Active)
            FlyShot(delta);
        // Covers a share of the remaining way: a fifth in a frame of 1/60 second, so 0, 15, 27
        // degrees and on towards 75. The limit of 1 keeps a long frame from swinging it past its
        // goal.
        lid.LocalAngle += ((lidIsOpen ? OpenLid : 0f) - lid.LocalAngle) * MathF.Min(1f, 12f * delta);
        FollowSettings();
        Shake(delta);
        ShowNumber(delta);
    }

    /// <summary>Whoever arrives stops behind the hero.</summary>
    private void MoveFriend(float now, float delta)
    {
        friend.Frame(0.9f * now + 2f, delta);
        // Compared by "at or beyond" and then put on the spot, as a step seldom ends there
        // exactly. With the hero's place at 0 he stops at -2.6. The speed of zero ends the check.
        if (friend.speed > 0f && friend.x >= act.Place - FriendBehind)
            (friend.x, friend.speed) = (act.Place - FriendBehind, 0f); // also after a long frame
    }

    private void Perform(StageCue cue)
    {
        switch (cue)
        {
            case StageCue.Swing:
                hero.Play("swing");
                break;
            case StageCue.Leap:
                hero.Leap(RoomToLeap);
                break;
            case StageCue.Shot:
                shot.LocalPosition = new Vector2(HalfWidth + 0.5f, ShotHeight);
                shot.Active = true;
                break;
            case StageCue.TakesBottle:
                TakeBottle();
                break;
            case StageCue.Drinks:
                hero.raisesArm = false;
                // Puts the weapon back into the hand that TakeBottle gave the bottle to.
                hero.puppet.Hold(weapons[weapon]);
                particles["healthRegenParticles"].Emit(HealingSigns, InWorld(hero.x, 0.9f));
                Write("+30", healing, hero.x, 2.3f);
                break;
            case StageCue.NextWeapon:
                TakeWeapon(1);
                break;
            case StageCue.PreviousWeapon:
                // One step back, written as steps forward: from 0 it leads to (0 + 4) % 5 = 4. A
                // step of -1 would give a negative index, as % keeps the sign in C#.
                TakeWeapon(weapons.Length - 1);
                break;
            case StageCue.ChestOpens:
                lidIsOpen = true;
                particles.Play("chestOpens", InWorld(ChestPlace, 0.6f));
                // Treasure is not debris, so the full number of pieces is allowed whatever the
                // setting says. FollowSettings spares it too, as it trims pieces only when the
                // partner is the toad.
                foreach (string thing in treasure)
                    Throw(thing, new Vector2(ChestPlace, 0.6f), new Vector2(Chance(-3f, 1.5f), Chance(5.5f, 7.5f)), MostPieces);
                break;
            case StageCue.ChestCloses:
                lidIsOpen = false;
                foreach (var piece in pieces)
                    piece.IsThere = false;
                break;
            case StageCue.ToadBursts:
                toad.IsThere = false;
                particles.Play(app.options.blood.IsEnabled ? "bodyBursts" : "diesWithoutBlood", InWorld(toad.x, 0.7f));
                // PiecesAllowed may be smaller than the number of parts, and then later parts take
                // over pieces thrown just before; at 0 nothing flies.
                foreach (string part in partsOfToad)
                    Throw(part, new Vector2(toad.x, 0.7f), new Vector2(Chance(0.4f, 4.5f), Chance(3f, 7f)), PiecesAllowed);
                break;
            case StageCue.ToadReturns:
                toad.IsThere = true;
                toad.Play("appears");
                break;
            case StageCue.FriendArrives:
                (friend.x, friend.speed) = (-HalfWidth - 0.8f, FriendSpeed);
                break;
            case StageCue.HammerRises:
                smith.raisesArm = true;
                break;
            case StageCue.HammerSinks:
                smith.raisesArm = false;
                break;
        }
    }

    /// <summary>
    /// Build hands this to the hero's figure alone. The blow is tied to the moment in the
    /// animation, not to the Swing cue, so that arc and wound appear together; without a toad there
    /// is just the arc.
    /// </summary>
    private void OnMoment(string moment)
    {
        if (moment == "slash")
        {
            slash.Show();
            if (toad.IsThere)
                Strike();
        }
        else if (moment is "leaps" or "lands")
        {
            particles.Play(moment, InWorld(hero.x, 0.05f));
        }
    }

    /// <summary>
    /// Shows a hit as the settings have it at this moment. The toad takes no harm that is counted:
    /// it goes when the ToadBursts cue comes, however often it was struck.
    /// </summary>
    private void Strike()
    {
        var options = app.options;
        var wound = InWorld(toad.x - 0.35f, 0.85f);
        toad.Play("struck");
        particles["hitStar"].Emit(1, wound);
        particles["yellowHitSparks"].Emit(CommonSparks, wound);
        if (options.blood.IsEnabled)
        {
            particles["bloodSplash"].Emit(DropsOfBlood, wound);
            LeaveStain();
        }
        if (options.showFloatingText.IsEnabled)
            Write(blows[blow++ % blows.Length], harm, toad.x - 0.1f, 2.5f);
        // Sets the full time anew instead of adding to it, so quick blows do not make the shaking
        // stronger. The panel shakes only in acts that ask for it.
        if (options.shakeCameraOnHit.IsEnabled)
            roomShakes = Shaking;
        if (options.shakeUIOnHit.IsEnabled && act.ShakesPanel)
            panelShakes = Shaking;
    }

    #region Weapons and bottles

    private void TakeWeapon(int steps)
    {
        weapon = (weapon + steps) % weapons.Length;
        hero.puppet.Hold(weapons[weapon]);
        // With the wheel in view the chosen slot shows the change; without it a few sparkles at
        // the hand do.
        if (wheel.Active)
        {
            for (int i = 0; i < slots.Count; i++)
                slots[i].Picture = Pictures.Get(i == weapon ? "ui/wheel_slot_chosen" : "ui/wheel_slot");
        }
        else
        {
            particles["goldSparklesParticleSystem"].Emit(4, InWorld(hero.x + 0.7f, 0.9f));
        }
    }

    private void TakeBottle()
    {
        hero.raisesArm = true;
        if (hero.puppet.Hold("item/potion_medium_body") is not { } bottle)
            return;
        // Liquid and cork are hung on the bottle, so they move with it, and are drawn one and two
        // steps above it. The liquid has the colour of the healing number.
        bottle.Object.AddPicture("item/potion_medium_liquid", Vector2.Zero, bottle.SortingLayer, bottle.SortingOrder + 1).Tint = healing;
        bottle.Object.AddPicture("item/potion_medium_cork", Vector2.Zero, bottle.SortingLayer, bottle.SortingOrder + 2);
    }

    #endregion

    #region What flies, lies and sticks

    private void FlyShot(float delta)
    {
        // It stops 1.34 units to the right of the hero, reckoned from where he is now.
        var (at, end) = (shot.LocalPosition - new Vector2(ShotSpeed * delta, 0f), hero.x + BeforeHero + BeforeShield);
        shot.LocalPosition = at;
        if (at.X > end)
            return;
        shot.Active = false;
        // A frame of 1/60 second carries it 0.15 units, so it mostly ends past the shield. The
        // sparks are brought back to the shield's face.
        at.X = end;
        particles.Play("shotHitsFire", InWorld(at.X, at.Y), mirrored: true);
        particles.Play("shieldHolds", InWorld(at.X - 0.2f, at.Y));
        hero.Play("shieldHolds");
        if (app.options.shakeCameraOnHit.IsEnabled)
            roomShakes = Shaking;
    }

    /// <summary>
    /// Whole division: a limit of 130 gives 5 pieces, 24 gives none, and from 300 on it stays at
    /// 12, the number that exist.
    /// </summary>
    private static int PiecesAllowed => Math.Min(MostPieces, app.options.debrisLimit.IntAmount / LimitPerPiece);
    private static int StainsAllowed => Math.Min(MostStains, app.options.decalLimit.IntAmount / LimitPerPiece);

    private void Throw(string picture, Vector2 from, Vector2 speed, int allowed)
    {
        // Goes round the first allowed pieces, so the one thrown longest ago is used again: with 3
        // allowed the order is 0, 1, 2, 0. The check also keeps the remainder from dividing by
        // zero.
        if (allowed > 0)
            pieces[nextPiece++ % allowed].Throw(picture, from, speed);
    }

    private void LeaveStain()
    {
        if (StainsAllowed == 0)
            return;
        var stain = stains[nextStain++ % StainsAllowed].Object;
        stain.SetLocalPlacement(new Vector2(Chance(2.4f, 3.3f), Chance(0.7f, 3.2f)), Chance(0f, 360f), new Vector2(0.7f)); // beside the window
        stain.Active = true;
    }

    /// <summary>
    /// Runs in each GoOn, so a setting changed while the act plays shows at once.
    /// </summary>
    private void FollowSettings()
    {
        coat.Active = app.options.usePostProcessingEffects.IsEnabled;
        if (act.Partner == StagePartner.Toad)
        {
            for (int i = PiecesAllowed; i < pieces.Count; i++)
                pieces[i].IsThere = false;
            // With blood off the loop begins at 0 and hides every stain; otherwise it hides those
            // beyond the limit.
            for (int i = app.options.blood.IsEnabled ? StainsAllowed : 0; i < stains.Count; i++)
                stains[i].Object.Active = false;
        }

        bool falls = act.HasSoot && app.options.showSootParticles.IsEnabled;
        // Acts only on a change, as Warm must not run again in each frame. SetTheScene switches
        // the soot off, so a new act with soot warms it afresh.
        if (falls == soot.Object.Active)
            return;
        soot.Object.Active = falls;
        if (falls)
            soot.Warm(5f);
    }

    #endregion

    #region Shaking and numbers

    private void Shake(float delta)
    {
        if (roomShakes > 0f)
        {
            // The reach shrinks with the time left: 0.14 units at first, 0.07 after half of it.
            // The last pass runs with 0 left and so brings the camera back to rest; leaving before
            // the placement would keep it askew. The panel follows the same pattern.
            roomShakes = MathF.Max(0f, roomShakes - delta);
            float reach = ShakeOfRoom * roomShakes / Shaking;
            camera.Object.LocalPosition = CameraAtRest + new Vector2(Chance(-reach, reach), Chance(-reach, reach));
        }
        if (panelShakes > 0f)
        {
            panelShakes = MathF.Max(0f, panelShakes - delta);
            float reach = ShakeOfPanel * panelShakes / Shaking;
            var way = new Vector2(Chance(-reach, reach), Chance(-reach, reach));
            // What one edge gains the opposite one loses, so the panel moves without changing its
            // size.
            whole.Stretch(new UIEdges(edges.Left + way.X, edges.Right - way.X, edges.Top + way.Y, edges.Bottom - way.Y));
        }
    }

    /// <summary>
    /// Takes units of the stage, from its floor up. There is a single number, so a new one replaces
    /// the last even if that has not faded.
    /// </summary>
    private void Write(string text, Color color, float x, float y)
    {
        const float Height = 44f, TornEdge = 16f; // canvas units
        (number.Text, number.Tint, numberAge) = (text, color, 0f);
        var at = new Vector2(x, y + Floor) * CanvasUnitsPerWorldUnit;
        // In a view 300 high it is placed at 240 at most.
        at.Y = MathF.Min(at.Y, view.Rect.Height - TornEdge - Height); // the words above are not part of the fight
        number.Rect.Place(new Vector2(0.5f, 0f), at, new Vector2(120f, Height));
        number.Object.Active = true;
    }

    /// <summary>It pops up, hangs there and fades.</summary>
    private void ShowNumber(float delta)
    {
        if (!number.Object.Active)
            return;
        numberAge += delta;
        number.Object.Active = numberAge < NumberSeconds;
        // Grows from 0 to 1.3 in the first tenth of a second, then shrinks to 1 by 0.2 seconds and
        // stays there. It is opaque until 0.65 seconds and fades over the last quarter.
        number.Object.LocalScale = new Vector2(numberAge < 0.1f ? 13f * numberAge : MathF.Max(1f, 1.3f - 3f * (numberAge - 0.1f)));
        number.Tint = number.Tint.WithAlpha(Math.Clamp((NumberSeconds - numberAge) / 0.25f, 0f, 1f));
    }

    #endregion
}
