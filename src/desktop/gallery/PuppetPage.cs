/*
 * Lets one figure at a time be steered by keys beside a training dummy, to see its animations.
 * Build makes the dummy and hands it to Playing, which builds the steered figure in FirstFrame and
 * a new one at each Tab. Frame reads the keys, sets the actor's speed, moves the height by itself
 * in Fly and lets ShowOff fill idle time. Hits come back through the actor's Moment event, not
 * straight from the key.
 */
namespace Cindervale.Desktop;

/// <summary>A figure to be walked about, and a dummy to be hit.</summary>
internal static class PuppetPage
{
    private const float Ground = -5f;

    public static void Build()
    {
        var room = Easel.Begin("puppet", size: 7f);
        Easel.AddFloor(room, Ground);
        var particles = Easel.AddParticles(room);
        var dummy = Puppet.Build("enemy/training_dummy", room, SortingLayers.Creatures);
        dummy.Object.Position = new Vector2(4f, Ground);
        dummy.Object.LocalScale = new Vector2(-1f, 1f);
        var foe = dummy.Object.Add(new Actor { particles = particles });
        room.Add(new Playing { room = room, particles = particles, foe = foe });
    }

    private sealed class Playing : Component
    {
        private const float Patience = 1f;
        private const float Speed = 5f, Reach = 2.4f, LeapSpeed = 9.4f, Gravity = 19.62f;

        /// <summary>
        /// Whatever has a torso counts as a figure. The last six characters, "/torso", are cut off:
        /// "hero/goat_lord/torso" becomes "hero/goat_lord".
        /// </summary>
        private static readonly string[] figures =
        [
            .. Pictures.Names.Where(static name => name.EndsWith("/torso", StringComparison.Ordinal)).Select(static name => name[..^6]),
        ];

        private static readonly string[] tricks = ["swing", "struck", "leap", "landing", "levelUp", "liftsAxe", "rescued", "vanishes", "appears"];

        private Actor actor = null!;
        /// <summary>
        /// The name has to be among the figures, since IndexOf gives -1 for one it can't find and
        /// Make uses the result as an index.
        /// </summary>
        private int shown = Array.IndexOf(figures, "hero/goat_lord");
        /// <summary>
        /// Upward speed in units a second; exactly 0 means that the figure stands on the ground.
        /// </summary>
        private float rising;
        private float idle;
        private int trick;

        public SceneObject room = null!;
        public SharedParticles particles = null!;
        public Actor foe = null!;

        public override void FirstFrame() => Make(new Vector2(0f, Ground));

        /// <summary>
        /// Parts decide what a figure can do: without an arm it gets no axe, without a leg it
        /// doesn't waddle. Each new actor needs its own subscription, as the old one's went with
        /// it.
        /// </summary>
        private void Make(Vector2 at)
        {
            var puppet = Puppet.Build(figures[shown], room, SortingLayers.Creatures);
            puppet.Object.Position = at;
            if (puppet[PuppetPart.Arm] != null)
                puppet.Hold("weapon/axe");
            var arc = new SceneObject("arc", puppet.Object) { LocalPosition = new Vector2(0.9f, 0.8f) };
            var slash = arc.Add(new Slash { Layer = SortingLayers.HeldItems });
            actor = puppet.Object.Add(new Actor { particles = particles, slash = slash, waddles = puppet[PuppetPart.Leg] != null });
            actor.Moment += OnMoment;
        }

        private void OnMoment(string moment)
        {
            // The dummy is struck when the animation reaches its "slash", and then only if it is
            // within 2.4 units at that moment, however far it was when the key went down.
            if (moment == "slash" && Vector2.Distance(actor.Object.Position, foe.Object.Position) < Reach)
                foe.Play("struck");
        }

        public override void Frame()
        {
            if (Keys.WentDown(KeyCode.Tab))
            {
                var at = actor.Object.Position;
                actor.Object.Destroy();
                shown = (shown + 1) % figures.Length;
                // The new figure takes over the place, and rising is kept here and not in the
                // actor, so one changed in mid-leap goes on with the same flight.
                Make(at);
            }

            int way = (Keys.IsHeld(KeyCode.Right) ? 1 : 0) - (Keys.IsHeld(KeyCode.Left) ? 1 : 0);
            actor.speed = way * Speed;
            if (Keys.WentDown(KeyCode.Space))
                actor.Play("swing");
            if (Keys.WentDown(KeyCode.H))
                actor.Play("struck");
            if (Keys.WentDown(KeyCode.L))
                actor.Play("levelUp");
            if (Keys.WentDown(KeyCode.Up) && rising == 0f)
            {
                rising = LeapSpeed;
                actor.Play("leap");
            }
            Fly();

            if (Keys.WentDown(KeyCode.S))
                Clock.Scale = Clock.Scale < 1f ? 1f : 0.1f;
            ShowOff(way != 0 || actor.IsBusy);
        }

        /// <summary>While nobody presses anything, it shows what it can.</summary>
        private void ShowOff(bool isBusy)
        {
            // Walking or a running animation sets the count back, so a full second of rest lies
            // before each trick.
            idle = isBusy ? 0f : idle + Clock.Delta;
            if (idle < Patience)
                return;
            actor.Play(tricks[trick++ % tricks.Length]);
        }

        /// <summary>
        /// A leap worked out by hand, without physics. From 9.4 up against 19.62 down it rises
        /// about 2.25 units and lasts a little under a second.
        /// </summary>
        private void Fly()
        {
            if (rising == 0f)
                return;
            var at = actor.Object.Position + new Vector2(0f, rising * Clock.Delta);
            rising -= Gravity * Clock.Delta;
            if (at.Y <= Ground)
            {
                // A long frame may carry the figure below the floor, so it is put back on it
                // before the speed is cleared.
                at.Y = Ground;
                rising = 0f;
                actor.Play("landing");
            }
            actor.Object.Position = at;
        }
    }
}
