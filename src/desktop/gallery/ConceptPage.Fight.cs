/*
 * Plays a fight that repeats every three seconds and can be held at one moment. BuildFight sets up
 * the figures, lights and damage numbers and gives those that take part to Fight, which keeps the
 * only clock of the round. From it Fight starts the motions of goat and cat, moves each Shot and
 * throws the treasure. Blows travel back as events: a slash or a landing shot makes its target
 * play "struck", and the moments of that motion pop the numbers.
 */
namespace Cindervale.Desktop;

// Who fights whom. Everything comes round again after three seconds, and at its beginning it is the moment of the picture.
internal static partial class ConceptPage
{
    private const float Round = 3f;

    private static void BuildFight(SceneObject room, UICanvas canvas)
    {
        var particles = Easel.AddParticles(room);
        var fight = new Fight
        {
            room = room,
            particles = particles,
            damage38 = DamageNumber.Make(canvas, "38", "#ffe14a", 25, 810f, 755f),
            damage9 = DamageNumber.Make(canvas, "9", "#fffdf4", 20, 760f, 286f),
        };

        fight.goat = Figure(room, "hero/goat_lord", At(646f, 869f), particles);
        fight.goat.Object.Get<Puppet>()!.Hold("weapon/axe");
        fight.goat.slash = new SceneObject("arc", fight.goat.Object) { LocalPosition = new Vector2(0.75f, 0.85f) }
            .Add(new Slash { Layer = SortingLayers.HeldItems });

        fight.cat = Figure(room, "hero/cat_beast", At(380f, 569f), particles);
        var archer = fight.cat.Object.Get<Puppet>()!;
        archer.Hold("weapon/bow", inFarHand: true);
        // Changes the resting pose itself, from which Actor starts in every frame, so the bow
        // stays drawn up between motions.
        archer.Rest = archer.Rest with { FarArm = 84f, FarWeapon = -58f, Arm = 62f };

        fight.toad = Figure(room, "enemy/kiln_toad", At(845f, 869f), particles, mirrored: true);
        Figure(room, "hero/kitten", At(1050f, 569f), particles);

        var monk = Figure(room, "enemy/wick_monk", At(1480f, 669f), particles, mirrored: true);
        monk.waddles = false;
        var caster = monk.Object.Get<Puppet>()!;
        caster.Hold("weapon/staff");
        caster.Rest = caster.Rest with { Arm = 40f, Weapon = -12f };
        Lights.AddGlow(monk.Object, new Vector2(0f, 1.5f), 1.4f, Color.Hex("#ff8a3a").WithAlpha(0.45f), SortingLayers.Creatures, -20);

        fight.moth = Moth(room, At(755f, 420f), particles);
        Moth(room, At(1290f, 345f), particles);

        // The number belongs to the one who is hit: it pops when the toad's own motion reports the
        // blow, not when the goat swings.
        fight.toad.Moment += moment => Count(moment, fight.damage38);
        fight.moth.Moment += moment => Count(moment, fight.damage9);
        fight.soul = Floating(room, "pickup/soul", At(960f, 740f), Color.Hex("#2a80ff"), 1.5f);
        Show(room, "pickup/heart", At(1185f, 850f), SortingLayers.GibsFront);
        Show(room, "pickup/key", At(1431f, 840f), SortingLayers.GibsFront).Object.LocalAngle = 14f;
        // Added last, when all the fields that its FirstFrame and Frame read are filled.
        room.Add(fight);

        static void Count(string moment, DamageNumber number)
        {
            if (moment == "blowLands")
                number.Pop();
        }
    }

    private static Actor Figure(SceneObject room, string folder, Vector2 at, SharedParticles particles, bool mirrored = false)
    {
        var puppet = Puppet.Build(folder, room, SortingLayers.Creatures);
        puppet.Object.Position = at;
        if (mirrored)
            puppet.Object.LocalScale = new Vector2(-1f, 1f);
        // The shadow belongs to the room and not to the puppet, so it would stay behind if the
        // figure were given a speed.
        Show(room, "fx/shadow", at - new Vector2(0f, 0.03f), SortingLayers.Block, 30); // on the ash, which lies over the rock
        Lights.AddGlow(puppet.Object, new Vector2(0f, 0.8f), 1.5f, Color.Hex("#ffb070").WithAlpha(0.14f), SortingLayers.Creatures, -20);
        return puppet.Object.Add(new Actor { particles = particles, footing = 0.08f });
    }

    private static Actor Moth(SceneObject room, Vector2 at, SharedParticles particles)
    {
        var moth = Puppet.Build("enemy/soot_moth", room, SortingLayers.Creatures);
        moth.Object.Position = at;
        moth.Object.LocalScale = new Vector2(-1f, 1f);
        Lights.AddGlow(moth.Object, new Vector2(0f, 0.9f), 1.6f, Color.Hex("#8a5aff").WithAlpha(0.2f), SortingLayers.Creatures, -20);
        return moth.Object.Add(new Actor { particles = particles, waddles = false, flaps = true });
    }

    private static SceneObject Floating(SceneObject room, string picture, Vector2 at, Color glow, float radius)
    {
        var thing = Show(room, picture, at, SortingLayers.Projectiles, 1).Object;
        Lights.AddGlow(thing, Vector2.Zero, radius, glow.WithAlpha(0.8f), SortingLayers.Projectiles, 0);
        return thing;
    }

    /// <summary>A shot that flies from one point to another in a part of the round.</summary>
    private sealed class Shot : Component
    {
        private Trail? trail;

        public Vector2 from, to;
        public float begin, length;
        public string hit = "";
        public SharedParticles particles = null!;
        public Actor? target;

        public bool IsFlying { get; private set; }

        public override void FirstFrame() => trail = Object.GetBelow<Trail>();

        /// <summary>The time is that of the round, from 0 to <see cref="Round"/>.</summary>
        public void Fly(float time)
        {
            // Share of the flight that is over. Adding a round keeps the remainder from going
            // below 0 once the clock has begun again. An arrow with begin 2.56 and length 0.45 is
            // halfway at 2.785; at time 0.01 it gets 0.45 / 0.45 = 1 and has landed.
            float flown = (time - begin + Round) % Round / length;
            bool flies = flown < 1f;
            if (flies)
            {
                Object.Position = Vector2.Lerp(from, to, flown);
                // In the first frame of a flight the shot has jumped back to its start; without
                // this the trail could draw a stripe across the room.
                if (!IsFlying)
                    trail?.Clear();
            }
            else if (IsFlying)
            {
                // Reached once per flight, in the frame in which it ends, because IsFlying still
                // holds the answer of the frame before. The effect is mirrored for shots that fly
                // to the left.
                particles.Play(hit, to, to.X < from.X);
                target?.Play("struck");
            }
            IsFlying = flies;
            foreach (var part in Object.Children)
                part.Active = flies;
            Object.Get<Sprite>()!.Enabled = flies;
        }
    }

    private sealed class Fight : Component
    {
        private const float Hold = 0.075f; // seconds after the blow

        // Where the treasure is in the moment of the picture, and how long it has flown by then.
        private static readonly (string Picture, Vector2 At)[] treasure =
        [
            ("pickup/coin", At(1256f, 766f)), ("pickup/coin", At(1225f, 792f)), ("pickup/coin", At(1276f, 804f)), ("pickup/coin", At(1318f, 808f)),
            ("pickup/gem", At(1291f, 777f)),
        ];
        private static readonly Vector2 chest = At(1270f, 840f);
        /// <summary>
        /// Thrown is the time in seconds from the chest to the wanted place, so the throw begins at
        /// 3 - 0.42 = 2.58 of the round.
        /// </summary>
        private const float Thrown = 0.42f, Gravity = 19.62f;

        private readonly List<Shot> shots = [];
        private readonly List<SceneObject> loot = [];
        /// <summary>
        /// Begins at 2, so the first blow comes after about a second instead of a whole round.
        /// </summary>
        private float time = Round - 1f;
        private bool isHeld;
        private Vector2 soulPlace;

        public SceneObject room = null!;
        public SharedParticles particles = null!;
        public Actor goat = null!, cat = null!, toad = null!, moth = null!;
        public SceneObject soul = null!;
        public DamageNumber damage38 = null!, damage9 = null!;

        public override void FirstFrame()
        {
            soulPlace = soul.Position;
            goat.Moment += OnMoment;
            // Times near the end let a flight run over into the next round: this arrow leaves at
            // 2.56 and lands at 0.01. Only it has the moth as its target, so the moth is struck
            // once a round.
            AddShot("shot/arrow", At(420f, 530f), At(728f, 366f), Round - 0.44f, 0.45f, "shotHitsCold", "#7ff0cf", 0.24f, 0.5f, moth);
            AddShot("shot/arrow", At(420f, 530f), At(728f, 366f), Round - 0.2f, 0.45f, "shotHitsCold", "#7ff0cf", 0.24f, 0.5f, null);
            AddShot("shot/fireball", At(1415f, 605f), At(985f, 848f), Round - 0.36f, 0.8f, "shotHitsFire", "#ff7a3a", 0.55f, 1.3f, null);
            AddShot("shot/orb_arcane", At(1330f, 375f), At(1000f, 480f), Round - 1f, 2.4f, "shotHitsArcane", "#a020ff", 0f, 1.6f, null);
            // Keeps the order of the treasure, since FlyTreasure uses one index for both lists.
            foreach (var (picture, _) in treasure)
                loot.Add(Show(room, picture, chest, SortingLayers.GibsFront).Object);
        }

        private void AddShot(
            string picture, Vector2 from, Vector2 to, float begin, float length, string hit, string light, float trail, float glow, Actor? target)
        {
            var shot = Show(room, picture, from, SortingLayers.Projectiles, 2).Object;
            var way = to - from;
            // Degrees from the right, against the clock: a shot straight up gets 90. The pictures
            // are therefore taken to point right.
            shot.LocalAngle = MathF.Atan2(way.Y, way.X) * 180f / MathF.PI;
            var color = Color.Hex(light);
            Lights.AddGlow(shot, Vector2.Zero, glow, color.WithAlpha(0.75f), SortingLayers.Projectiles, 1);
            if (trail > 0f)
            {
                new SceneObject("trail", shot).Add(new Trail
                {
                    Width = trail,
                    Seconds = 0.26f,
                    Color = color.WithAlpha(0.6f),
                    EndColor = color.WithAlpha(0f),
                    SortingLayer = SortingLayers.Projectiles,
                });
            }
            shots.Add(shot.Add(new Shot { from = from, to = to, begin = begin, length = length, hit = hit, particles = particles, target = target }));
        }

        private void OnMoment(string moment)
        {
            if (moment == "slash")
                toad.Play("struck");
        }

        public override void Frame()
        {
            if (Keys.WentDown(KeyCode.Space))
            {
                isHeld = !isHeld;
                // Needed when the hold is let go: at scale 0 the round would stand still, and
                // SlowDown, which sets the scale, is no longer called.
                Clock.Scale = 1f;
            }

            if (Keys.WentDown(KeyCode.Z))
            {
                ShowNextZone(room);
                return;
            }

            float before = time;
            time += Clock.Delta;
            // The clock may run past 3 until the remainder is taken below. From 2.94 to 3.01 the
            // swing at 2.95 is passed; wrapped to 0.01 first, it would be missed.
            if (Passes(before, Round - 0.05f))
                goat.Play("swing");
            if (Passes(before, Round - 0.48f))
                cat.Play("shoots");
            if (isHeld)
                SlowDown();
            time %= Round;

            foreach (var shot in shots)
                shot.Fly(time);
            FlyTreasure();
            // Follows the running time and not the round, so the soul does not jump when the round
            // begins again.
            soul.Position = soulPlace + new Vector2(0f, 0.08f * MathF.Sin(Clock.Time * 2.4f));
        }

        /// <summary>
        /// True in just one frame a round, even if a frame ends exactly on the moment: the next one
        /// then starts from it and no longer before it.
        /// </summary>
        private bool Passes(float before, float moment) => before < moment && time >= moment;

        /// <summary>Comes to rest in the moment of the picture.</summary>
        private void SlowDown()
        {
            // Seconds until the held moment, 0.075 after the turn of the round. At 2.95 there are
            // 0.125 left and time runs at 0.12; at 0.072 there are 0.003 left and it stops. A
            // frame that oversteps by less than 0.02 gets almost 3 here and stops too.
            float left = (Round + Hold - time) % Round;
            Clock.Scale = left < 0.004f || left > Round - 0.02f ? 0f : left < 0.16f ? 0.12f : 1f;
        }

        private void FlyTreasure()
        {
            // Time since the throw. At the turn of the round it is 0.42, which puts each piece
            // exactly at its place in the table.
            float flown = (time + Thrown) % Round;
            for (int i = 0; i < loot.Count; i++)
            {
                // The throw that leads through the wanted place at the wanted time.
                var speed = (treasure[i].At - chest + new Vector2(0f, 0.5f * Gravity * Thrown * Thrown)) / Thrown;
                var at = chest + speed * flown - new Vector2(0f, 0.5f * Gravity * flown * flown);
                loot[i].Position = at;
                // The angle is 0 in the moment of the picture, and neighbours turn opposite ways
                // at 200 degrees a second.
                loot[i].LocalAngle = (i % 2 == 0 ? 1f : -1f) * 200f * (flown - Thrown);
                // Half a unit below the chest a piece vanishes, until the next throw starts it
                // from the chest again.
                loot[i].Active = at.Y > chest.Y - 0.5f;
            }
        }
    }
}
