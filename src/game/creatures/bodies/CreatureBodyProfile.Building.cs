/*
 * Builds the running body of a creature from the pictures and numbers of its profile. Build makes
 * a chain of nested objects, flipper, spinner, squisher, hopper, waddler and shaker, and hangs the
 * puppet on the last. It then fills the CreatureBody step by step: the shape first, then the
 * joints, the places and the extras. The order matters, since later steps read what earlier ones
 * left in that body, such as its puppet, flipper and head renderer. Sockets in the pictures are
 * divided by 100 to become units.
 */
namespace Cindervale;

// From a folder of pictures to a body that stands, turns, waddles and holds things. All places on it follow from the sockets of its pictures and from
// its size, so that a new figure needs no numbers.
public sealed partial class CreatureBodyProfile
{
    private static readonly PhysicsMaterial standing = new(Friction: 1.2f, Bounce: 0f);
    private static readonly PhysicsMaterial bouncing = new(Friction: 0f, Bounce: 0.7f); // a flyer would cling to walls

    private const float MassOfBoss = 4f; // no axe pushes him to a wall

    /// <summary>
    /// Multiplied into the tint of each sprite, so white comes down to about 56% red, 48% green and
    /// 69% blue, and darker pictures darken in proportion.
    /// </summary>
    private static readonly Color darkCopy = Color.Hex("#8f7ab0");

    private const float FarReach = 0.15f; // further than the arm is long: the shoulder comes along

    /// <summary>A new body at a place in the room. It looks to the east.</summary>
    public CreatureBody Build(Creature owner, Vector2 position)
    {
        // The root is inactive until everything below has been added and linked; it is switched on
        // just before the return. Whatever is added here should therefore be in place before that.
        var root = new SceneObject($"Body_{id}", owner.Object, active: false) { Layer = Layer.Creature };
        root.Position3 = new Vector3(position, 0f);
        var body = new CreatureBody { profile = this, creature = owner };
        BuildShape(root, body);

        // Each level is moved by one animator only, so that they never fight over a place.
        var flipper = root.AddChild("Flipper");
        body.flipper = flipper.Add(new Flipper { creatureBody = body });
        float middle = hover + size.Y * 0.5f;
        // The spinner sits at the middle of the body and the squisher goes down again by the same
        // amount. So the body turns about its middle but is squeezed from its feet, and places
        // below the squisher count from the same origin as those below the flipper. With no hover
        // and a height of 1.6 that is 0.8 up and 0.8 down.
        var spinner = flipper.AddChild("Spinner", 0f, middle);
        body.spinner = spinner.Add(new Spinner());
        var squisher = spinner.AddChild("Squisher", 0f, -middle);
        body.squisher = squisher.Add(new Squisher
        {
            profile = id == CreatureBodyID.Boss_Hydra ? SquisherProfile.Hydra : IsKitten ? SquisherProfile.Kitten : SquisherProfile.RegularCreature,
            scaleA = new Vector2(1.012f, 0.985f),
            scaleB = new Vector2(0.992f, 1.012f),
        });
        var hopper = squisher.AddChild("Hopper");
        body.hopper = hopper.Add(new CreatureBodyHopper());
        var waddler = hopper.AddChild("Waddler");
        var shaker = waddler.AddChild("Shaker");
        body.shaker = shaker.Add(new Shaker());

        // A player's body takes the figure of this profile in the heroes' colours. Everybody else
        // is looked up by kind, which may bring a figure of its own or the colours of the
        // landscape.
        var look = owner.BelongsToAPlayer ? figure with { colors = heroesColors } : CreatureFigure.Of(owner.creatureStruct.creatureTemplateID, this);
        var puppet = Puppet.Build(look.folder, shaker, SortingLayers.Creatures, look.colors);
        puppet.Object.LocalScale = new Vector2(look.scale);
        if (id == CreatureBodyID.Zavivu)
        {
            // A creature without a room counts as living in room 0. The golden one does not come
            // this way and keeps the colours of its look.
            body.brood = FlyerBrood.OfRoom(owner.creatureStruct.ParentDungeonRoomStruct?.roomNumber ?? 0);
            body.brood.Dress(puppet, look.colors);
        }

        body.puppet = puppet;
        if (inHand != null)
            puppet.Hold(inHand);
        if (IsKitten)
            body.kitten = Kitten.Dress(body, puppet, owner.creatureStruct);
        // The first case that fits wins: a player gets the rim whatever his faction, and a
        // resident is never treated as part of a crowd of foes.
        if (owner.BelongsToAPlayer)
            HeroRim.AddTo(root, body);
        else if (owner.IsNPC)
            puppet.Object.Get<SortGroup>()!.SortingOrder = -2; // those who live here stand behind everybody
        else if (owner.creatureStruct.factionID == FactionID.Dark)
            FoeInCrowd.AddTo(root, body);
        // Has to come before the places are built: it sets the head renderer, from which the eye,
        // the mouth and the exclamation mark are measured.
        BuildJoints(body, puppet, waddler);

        BuildPlaces(body, flipper, waddler);
        puppet.Object.GetAllBelow(body.visiblitySpriteRenderers);
        // A copy, not the same list. The crest of an elite joins the flashing sprites only, so it
        // lights up on a hit but is not among those that visibility or the dark tint goes through.
        List<Sprite> flashing = [.. body.visiblitySpriteRenderers];
        if (owner.IsElite && body.headRenderer != null)
            flashing.Add(FoeDress.AddCrest(puppet, look.folder));
        // Before the blinker and the lifeless head below, because both are made from the picture
        // the head has at that moment. Hostile eyes put in later would be missing from them.
        ShowItsSide(owner.creatureStruct, look, body);
        if (IsDrawnAsHero(look) && !IsKitten && body.headRenderer is { } face)
            face.Object.Add(new EyeBlinker { parentBody = body, face = face, closed = Pictures.Recolour(face.Picture!, CreatureFigure.closedEyes) });
        if (body.headRenderer is { Picture: { } head } && !owner.BelongsToAPlayer && !IsKitten)
            Pictures.Load(CreatureFigure.Lifeless(head)); // or whoever is slain would lose his head for a moment
        body.spriteHitFlasher = root.Add(new SpriteHitFlasher { parentCreatureBody = body, spriteRenderers = flashing });
        BuildExtras(root, body);
        body.kitten?.AddGlow();
        body.motion = shaker.Add(new BodyMotion { creatureBody = body, puppet = puppet });
        root.Add(body);
        root.Active = true;
        return body;
    }

    /// <summary>
    /// Heroes, residents and foes may have the same body. Eyes tell who is a foe, and who wears what his kind does not is a dark copy. An edge says
    /// neither: around a foe it always means that he is about to strike.
    /// </summary>
    private void ShowItsSide(CreatureStruct record, CreatureFigure look, CreatureBody body)
    {
        bool isDrawnAsHero = IsDrawnAsHero(look);
        // Hostile eyes are given only if the look is still the plain figure of this profile. A
        // kind with a figure or colours of its own differs from it, and keeps the eyes it has.
        if (look == figure && record.factionID == FactionID.Dark && isDrawnAsHero)
            body.headRenderer?.Picture = Pictures.Get(look.folder + "/head", CreatureFigure.hostileEyes);
        // Only a foe in a body his kind does not usually have gets past this, and only if that
        // body can be chosen by players or is drawn as a hero. A foe in the body of Leaper is left
        // alone in any case, as it is neither; one in Leaper2 is darkened unless his kind has that
        // body anyway. An unknown kind is left alone as well.
        if (record.factionID != FactionID.Dark || !canBeChosenDuringGameSetup && !isDrawnAsHero
            || CreatureTemplate.Get(record.creatureTemplateID) is not { } kind || kind.creatureBodyID == id)
        {
            return;
        }

        foreach (var sprite in body.visiblitySpriteRenderers)
            sprite.Tint *= darkCopy;
    }

    /// <summary>
    /// Goes by the folder of the look, not of the profile, since a kind may bring a figure of its
    /// own.
    /// </summary>
    private static bool IsDrawnAsHero(CreatureFigure look) => look.folder.StartsWith("hero/", StringComparison.Ordinal);

    private bool IsKitten => id == CreatureBodyID.Kitten;

    private void BuildShape(SceneObject root, CreatureBody body)
    {
        // Floating is asked first, so a boss with hover weighs 0.4 like other flyers and feels no
        // gravity. MassOfBoss is for bosses that stand on the floor.
        body.thisRigidbody = root.Add(IsFlyer
            ? new Engine.Body { LocksRotation = true, Mass = 0.4f, GravityFactor = 0f, Drag = 0.25f }
            : new Engine.Body { LocksRotation = true, Mass = bossID != BossID.Null ? MassOfBoss : 1f });
        // A box with cut corners glides past edges that a plain one would catch on.
        float half = size.X * 0.5f, cut = MathF.Min(0.08f, size.X * 0.2f), bottom = hover, top = hover + size.Y;
        // Corners run counter-clockwise from the lower left. A body of 1 by 1.6 without hover has
        // a cut of 0.08, so its sole reaches from -0.42 to 0.42 and its sides from 0.08 to 1.52.
        // The cut shrinks with bodies narrower than 0.4, so that a flat sole always remains.
        var collider = root.Add(new PolygonCollider
        {
            Corners = [new(-half, bottom + cut), new(cut - half, bottom), new(half - cut, bottom), new(half, bottom + cut),
                new(half, top - cut), new(half - cut, top), new(cut - half, top), new(-half, top - cut)],
            Material = IsFlyer ? bouncing : standing,
        });
        // Shape and collider point at each other, so the second link can be set only once both
        // exist.
        var shape = root.Add(new CreatureCollider { creatureBody = body, thisCollider = collider });
        collider.Owner = shape;
        body.creatureColliders = [shape];
        // Switched off as a collider; it only describes a circle around the upper body, three
        // quarters of the way up and as wide as the shape.
        body.fakeCirclesForGlobalParticles =
        [
            new SceneObject("FakeCircle", root) { LocalPosition = new Vector2(0f, hover + size.Y * 0.75f) }
                .Add(new CircleCollider { Radius = size.X * 0.5f, Enabled = false }),
        ];
    }

    /// <summary>Neck and hips get a joint of their own, so that flinching and walking do not disturb what the figure does besides.</summary>
    private void BuildJoints(CreatureBody body, Puppet puppet, SceneObject waddler)
    {
        // Stays null for a figure without a head part. Such a body gets no neck and no landing
        // movement, not even that of the whole figure, and later steps must allow for it.
        body.headRenderer = puppet[PuppetPart.Head]?.Get<Sprite>();
        if (puppet[PuppetPart.Head] is { } head)
        {
            var neck = Insert("Neck", head);
            body.neckRotator = neck.Add(new NeckRotator());
            body.landingLerperUpdater = puppet.Object.Add(new Updater());
            // The figure sinks from its own origin, but the neck from the place it was given, or
            // the head would drop to the origin on landing. The neck sinks deeper and takes
            // longer, so the head follows after the body.
            body.bodyLandingLerper = puppet.Object.Add(Sinking(Vector2.Zero, depth: 0.05f, seconds: 0.16f));
            body.neckLandingLerper = neck.Add(Sinking(neck.LocalPosition, depth: 0.07f, seconds: 0.24f));
        }

        // These two never get a waddler, so it is null on their bodies.
        if (id is CreatureBodyID.TrainingDummy or CreatureBodyID.Boss_Hydra)
            return;
        body.waddler = waddler.Add(new Waddler { creatureBody = body });
        if (puppet[PuppetPart.Leg] is not { } leg)
        {
            // Who has no legs glides and leans a little into the way.
            (body.waddler.westAngle, body.waddler.eastAngle, body.waddler.upPosition) = (2f, -2f, new Vector2(0f, 0.03f));
            return;
        }

        var legWaddler = waddler.Add(new LegWaddler());
        body.waddler.legWaddler = legWaddler;
        // A figure with a single leg part has one entry here, so nothing may count on two.
        legWaddler.legs = puppet[PuppetPart.FarLeg] is { } farLeg
            ? [AddLeg(leg, LegPosition.Left), AddLeg(farLeg, LegPosition.Right)]
            : [AddLeg(leg, LegPosition.Left)];

        // The leg component sits on the inserted hip, not on the drawn joint, which stays free for
        // the puppet's own movements.
        Leg AddLeg(SceneObject joint, LegPosition position) => Insert("Hip", joint).Add(new Leg { position = position, legWaddler = legWaddler });
    }

    /// <summary>
    /// Value 0 of the curve is the resting place and 1 the lowest point. Run from its end, it
    /// reaches the bottom in the first quarter of the time and rises in the other three: for 0.16
    /// seconds, 0.04 down and 0.12 up.
    /// </summary>
    private static LocalPositionLerper Sinking(Vector2 from, float depth, float seconds) => new()
    {
        positionA = from,
        positionB = from - new Vector2(0f, depth),
        duration = seconds,
        pingPong = false,
        curve = new Curve(new(0f, 0f, 0f, 0f), new(0.75f, 1f, 0f, 0f), new(1f, 0f, -6f, -6f)), // runs backwards: down at once, up slowly
    };

    /// <summary>
    /// Puts a new object between a joint and its parent. It takes over the joint's place and the
    /// joint goes to its origin, so the picture does not move. The parent and place must be read
    /// before the joint is moved below it.
    /// </summary>
    private static SceneObject Insert(string name, SceneObject joint)
    {
        var above = new SceneObject(name, joint.Parent) { LocalPosition = joint.LocalPosition };
        joint.SetParent(above, keepWorldPlacement: false);
        joint.LocalPosition = Vector2.Zero;
        return above;
    }

    /// <summary>
    /// Places below the flipper change sides with the body but do not sway; those below the head,
    /// the arm or the waddler follow the figure. Forward is positive x, as the body is built
    /// looking east.
    /// </summary>
    private void BuildPlaces(CreatureBody body, SceneObject flipper, SceneObject waddler)
    {
        float half = size.X * 0.5f, middle = hover + size.Y * 0.5f, top = hover + size.Y;
        body.centerPoint = flipper.AddChild("Center", 0f, middle);
        body.groundedCheckPoint = flipper.AddChild("GroundedCheck", 0f, hover - 0.25f); // where a floor leans, it stands on one corner
        body.wallCheckPoint = flipper.AddChild("WallCheck", half + 0.35f, hover + 0.35f);
        // Just ahead of the front edge and counted from the origin without the hover, unlike the
        // wall check above.
        body.floorCheckPoint = flipper.AddChild("FloorCheck", half + 0.1f, -0.3f);
        body.backWallClearancePoint = flipper.AddChild("BackWallClearance", -half - 0.5f, middle);
        body.shieldPointFront = flipper.AddChild("ShieldFront", half + 0.02f, hover + size.Y * 0.42f);
        body.shieldPointBack = flipper.AddChild("ShieldBack", -half - 0.02f, hover + size.Y * 0.42f);
        body.exclamationPoint = flipper.AddChild("Exclamation", 0.1f, top + 0.55f);
        body.nameLabelPoint = flipper.AddChild("NameLabel", 0f, top + 0.75f);
        body.soulGroupPoint = flipper.AddChild("SoulGroup", 0f, middle);

        // Above the hair, too, of which the collider knows nothing.
        if (body.headRenderer is { } hair)
            body.exclamationPoint.LocalPosition = new Vector2(0.1f, MathF.Max(top + 0.55f, hair.WorldBounds.Max.Y - flipper.Position.Y + 0.3f));

        // What belongs to the figure moves with it.
        var puppet = body.puppet!;
        // A figure without a head part but with several necks uses the head of the last one.
        var head = body.headRenderer ?? (puppet.Necks.Count > 0 ? puppet.Necks[^1].Head.Get<Sprite>() : null);
        // Looks for the socket on the head, then on the torso, and else takes a point 0.16 forward
        // and 0.32 up.
        var eye = head?.Picture!.Socket("at-eye") ?? puppet[PuppetPart.Torso]!.Get<Sprite>()!.Picture!.Socket("at-eye") ?? new Vector2(16f, 32f);
        var face = (head?.Object ?? puppet[PuppetPart.Torso]!).ToWorld(eye / 100f) - flipper.Position;
        // Never above the top of the shape, however tall the drawn head is.
        body.eyePoint = flipper.AddChild("Eye", face.X, MathF.Min(face.Y, top));
        body.drinkingPotionMouthPoint = (head?.Object ?? puppet.Body).AddChild("Mouth", eye.X / 100f + 0.12f, eye.Y / 100f - 0.2f);

        body.zeroPoint = waddler.AddChild("Hands");
        // What a figure without an arm gets: hands 0.3 away from the middle of its body.
        var shoulder = new Vector2(0f, middle);
        float reach = 0.3f;
        if (puppet[PuppetPart.Arm] is { } arm)
        {
            shoulder = arm.Position - flipper.Position;
            // The length of the arm is the distance from its joint to the hand socket, whichever
            // way it was drawn; without a socket it is 0.3.
            reach = (arm.Get<Sprite>()!.Picture!.Socket("at-hand") ?? new Vector2(0f, -30f)).Length() / 100f;
            if (arm.Get<Sprite>()!.Picture!.Socket("at-blade") is { } blade) // what grows on an arm is no tool
                body.customWeaponPoint = arm.AddChild("Blade", blade.X / 100f, blade.Y / 100f);
        }

        body.temporaryItemPoint = Hand("TemporaryItem", 80f, FarReach);
        body.projectileSpawnPoint = Hand("ProjectileSpawn", 90f, 0.4f);
        body.bowSpawnPoint = Hand("BowSpawn", 88f, 0.3f);
        body.fireballSpawnPoint = Hand("FireballSpawn", 75f, 0.25f);
        body.axeUpPoint = Hand("AxeUp", 125f, FarReach);
        body.axeDownPoint = Hand("AxeDown", 70f, 0.3f);
        body.flailPoint = Hand("Flail", 42f, 0.48f);
        body.scythe_idlePoint = Hand("ScytheIdle", 60f, 0.1f);
        body.scythe_upPoint = Hand("ScytheUp", 140f, FarReach);
        body.scythe_downPoint = Hand("ScytheDown", 65f, 0.3f);
        body.staff_idlePoint = Hand("StaffIdle", 50f, 0.3f);
        body.staff_upPoint = Hand("StaffUp", 135f, FarReach);
        body.staff_downPoint = Hand("StaffDown", 75f, 0.3f);

        // Where the hand is when the arm is raised so far; 0 hangs down, 90 points forward.
        SceneObject Hand(string name, float angle, float further)
        {
            // With a reach of 0.3, an angle of 90 and 0.4 further, the place is 0.7 ahead of the
            // shoulder and level with it. At 125 and 0.15 it is about 0.4 ahead and 0.17 above.
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180f);
            var place = shoulder + new Vector2(sin, -cos) * reach + new Vector2(further, 0f);
            return waddler.AddChild(name, place.X, place.Y);
        }
    }

    private void BuildExtras(SceneObject root, CreatureBody body)
    {
        if (attachPositionFixer)
            root.Add(new CreaturePositionFixer { creatureBody = body });
        if (IsKitten)
        {
            // The chirper has a sound source to itself, apart from that of the throat.
            body.throat = root.Add(new Throat
            {
                audioSource = root.Add(new SoundSource()),
                chirper = root.Add(new SoundEffectChirper { audioSource = root.Add(new SoundSource()) }),
            });
        }

        if (speechSoundEffect != null)
            body.voiceBox = root.Add(new VoiceBox { speechSoundEffect = speechSoundEffect, creatureBody = body, colorProfile = speechBubbleColors });
        if (id is CreatureBodyID.Zavivu or CreatureBodyID.GoldenZavivu)
        {
            // Relies on the figure having an arm part; a folder without one would fail here.
            body.zavivuArm = body.puppet![PuppetPart.Arm]!.Add<ZavivuArm>();
            // Its saw never rests, and so it always glows a little.
            body.puppet.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Wall, Color = tellProfile.glowColor, Width = 0.04f, Shade = 0.5f });
            root.Add(new ZavivuCorpse { creatureBody = body });
            root.Add(new ZavivuCollisionHandler { creatureBody = body });
            root.Add(new ZavivuOnlineFlyer { creatureBody = body });
        }

        if (id == CreatureBodyID.Bloat)
        {
            // Without the socket the tuft sits at the origin of the head. The head itself is
            // required.
            var tuft = body.headRenderer!.Picture!.Socket("at-tuft") ?? default;
            var middle = root.AddChild("Swelling", 0f, hover + size.Y * 0.5f);
            body.bloatModule = root.Add(new BloatModule
            {
                tuftPoint = body.headRenderer.Object.AddChild("Tuft", tuft.X / 100f, tuft.Y / 100f),
                scaler = body.headRenderer.Object.Add(
                    new Scaler { scaleA = Vector2.One, scaleB = new Vector2(1.35f), duration = CreatureState_DoingBloatSequence.ChirpingDuration }),
                particles = [Emit("lightShineParticles"), Emit("extremeParticles"), Emit("extremeParticlesCloser")],
            });

            // The emitters hang at the middle of the body and wait to be started; the recipe
            // decides whether they are drawn behind or in front.
            ParticleSystem Emit(string name)
            {
                var recipe = ParticleRecipe.Get(name);
                var layer = recipe.IsBehind ? game.particles.Behind : game.particles.Front;
                return middle.AddChild(name, 0f, 0f).Add(new ParticleSystem { Recipe = recipe, PlaysAtOnce = false, SortingLayer = layer });
            }
        }

        if (!IsKitten && !IsFlyer) // whose saw never rests
            BuildTell(body);
    }

    private void BuildTell(CreatureBody body)
    {
        // Inactive until a strike is announced. Flyers and the kitten never come here, so their
        // tell is null.
        body.tell = new SceneObject("Tell", body.flipper.Object, active: false).Add(new CreatureTell { profile = tellProfile });
        if (!body.BelongsToAPlayer) // behind the figure
            body.tell.edge = body.puppet!.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Wall, Enabled = false });
        if (body.headRenderer is { } head && head.Picture!.Socket("at-eye") is { } eye)
        {
            // Hangs on the head so that it follows each nod. A figure without a head part, or
            // without an eye socket on it, has a tell without lights in the eyes.
            var light = head.Object.AddChild("EyeLight", eye.X / 100f, eye.Y / 100f);
            light.LocalScale = new Vector2(0.7f);
            body.tell.eyes = [light.Add(
                new Sprite { Picture = Pictures.Get("fx/glint"), SortingLayer = SortingLayers.Creatures, SortingOrder = 99, Enabled = false })];
        }
    }
}

internal static class BodyBuildingExtensions
{
    /// <summary>
    /// The place is relative to the parent; without numbers the child sits at its parent's origin.
    /// </summary>
    public static SceneObject AddChild(this SceneObject parent, string name, float x = 0f, float y = 0f) =>
        new(name, parent) { LocalPosition = new Vector2(x, y) };
}
