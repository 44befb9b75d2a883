/*
 * Rolls, moves and draws the particles of one system. Add fills the next place behind the living
 * with rolled values, Step ages and moves them and closes the gaps that the dead leave, and Draw
 * turns them into quads and changes nothing. Only the first count places of the array mean
 * anything, and they stay in order of birth. Chance feeds all rolls, so another order of calls in
 * Add gives other particles from the same seed. Places is worked out by Step alone and knows
 * nothing of what was added or dropped since.
 */
using System.Buffers;

namespace Cindervale.Engine;

/// <summary>
/// The living particles of one system, oldest first, in an array that it has only while there are any. It knows how they are born, fly and are drawn, but
/// neither when nor where.
/// </summary>
internal sealed class ParticleCloud
{
    private const float SpinLoss = 0.6f; // what spins and orbits lose over a life

    // Hardly any two systems are at their largest at the same time: what one has grown out of serves the next.
    private static readonly ArrayPool<Particle> room = ArrayPool<Particle>.Create(maxArrayLength: 4096, maxArraysPerBucket: 256);

    /// <summary>
    /// Length 0 means that nothing is rented.
    /// </summary>
    private Particle[] particles = [];
    private int count;
    private int usual = 16;
    /// <summary>
    /// Must never become 0, or Chance would give 0 for ever.
    /// </summary>
    private uint dice; // chance of its own: what can be seen must not move the seeds of the game

    private struct Particle
    {
        public Vector2 Place;
        /// <summary>
        /// Without Rise, sway and drift, which Step adds anew each time; so drag doesn't wear them
        /// down, and Draw doesn't stretch or turn by them.
        /// </summary>
        public Vector2 Speed;
        public Vector2 Centre; // of the burst in which it was born
        public Vector2 Drift; // strength of its own noise along x and y
        public float Rise;
        /// <summary>
        /// Below 0 while it still waits for its birth.
        /// </summary>
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        /// <summary>
        /// Degrees per second.
        /// </summary>
        public float Spin;
        public float Phase;
        public ushort Picture;
        public byte Chain;
        public bool IsMirrored;
        public Color Tint;
    }

    /// <summary>
    /// The product spreads neighbouring seeds and may overflow; the lowest bit keeps it from being
    /// 0, so seed 0 begins with 1.
    /// </summary>
    public ParticleCloud(uint seed) => dice = seed * 2654435761u | 1u;

    public int Count => count;

    /// <summary>Around all places, without the pictures.</summary>
    public Box Places { get; private set; }

    public void Clear()
    {
        count = 0;
        if (particles.Length > 0)
            room.Return(particles);
        // Forgets the returned array, which may soon serve another cloud; the next Add finds no
        // room and rents anew.
        particles = [];
    }

    /// <summary>So many will live at once: a steady fire never has to grow.</summary>
    public void Expect(int number) => usual = Math.Max(usual, number);

    private void Grow()
    {
        // With usual at 16 it asks for 16 places, then 32, then 64; the pool may hand out more.
        var larger = room.Rent(Math.Max(usual, count * 2));
        Array.Copy(particles, larger, count);
        if (particles.Length > 0)
            room.Return(particles);
        particles = larger;
    }

    /// <summary>
    /// Needs a number of 0 or more. Of 5 particles, dropping 2 moves the last 3 to the front;
    /// Array.Copy copes with the overlap.
    /// </summary>
    public void DropOldest(int number)
    {
        number = Math.Min(number, count);
        Array.Copy(particles, number, particles, 0, count - number);
        count -= number;
    }

    public float Draw(in Between range) => range.At(Chance());

    private float Chance()
    {
        dice ^= dice << 13;
        dice ^= dice >> 17;
        dice ^= dice << 5;
        // The upper 24 bits fit a float exactly, so the result stays below 1, and multiplied by a
        // length and cut off it is a valid index.
        return (dice >> 8) / 16777216f;
    }

    /// <summary>
    /// One more particle. The matrix leads from the emitter to the space in which the particles live. With an age below 0 its life begins
    /// within the next step.
    /// </summary>
    public void Add(ParticleRecipe recipe, in ParticleSettings settings, in Matrix3x2 from, float age, float growth = 1f)
    {
        if (recipe.Pictures.Length == 0)
            return;
        if (count == particles.Length)
            Grow();
        ref var one = ref particles[count++];
        // Rented arrays still hold old particles, and the switch below sets Angle, Spin and
        // IsMirrored only in some cases.
        one = default;

        var place = settings.ShapeSize is { } size ? InShape(recipe.Shape, size) : InShape(recipe.Shape, recipe.ShapeSize);
        // Degrees. An aim in the settings overrules the recipe. Sides with a spread of 30 flies
        // between 0 and 30 or between 150 and 180.
        float way = (recipe.Way, settings.Aim) switch
        {
            (_, { } aim) => aim + Spread(recipe.WaySpread),
            (FlightWay.Out, _) => AngleOf(place),
            (FlightWay.In, _) => AngleOf(-place),
            (FlightWay.Sides, _) => Chance() < 0.5f ? Chance() * recipe.WaySpread : 180f - Chance() * recipe.WaySpread,
            _ => recipe.WayAngle + Spread(recipe.WaySpread),
        };
        var (sin, cos) = MathF.SinCos(way * MathF.PI / 180f);
        one.Centre = Vector2.Transform(settings.ShapePlace, from);
        one.Place = Vector2.Transform(settings.ShapePlace + place, from);
        // A direction is turned and scaled by the matrix, but not moved like the places above.
        one.Speed = Vector2.TransformNormal(new Vector2(cos, sin) * Draw(recipe.Speed), from);
        one.Drift = new Vector2(Spread(settings.Noise.X), Spread(settings.Noise.Y));
        one.Rise = Draw(settings.Rise);
        one.Age = age;
        // Step and Draw divide by it.
        one.Life = MathF.Max(0.001f, Draw(recipe.Life));
        float few = Chance();
        // The cube makes large ones rare: a roll of 0.5 becomes 0.125, so half of them lie in the
        // first eighth of the range.
        one.Size = recipe.Size.At(few * few * few) * growth;
        one.Phase = Chance() * MathF.Tau;
        // This and Chain are indices into the arrays of this recipe, so Draw needs the same ones.
        one.Picture = (ushort)(Chance() * recipe.Pictures.Length);
        one.Chain = (byte)(Chance() * recipe.Colors.Length);
        one.Tint = settings.OtherColor is { } other ? Color.Blend(settings.Color, other, Chance()) : settings.Color;
        switch (recipe.Turn)
        {
            case PictureTurn.Face:
                one.IsMirrored = one.Speed.X < 0f;
                one.Angle = Spread(recipe.TurnSpread);
                break;
            case PictureTurn.Up:
                one.Angle = Spread(recipe.TurnSpread);
                break;
            case PictureTurn.Any:
                one.Angle = Chance() * 360f;
                one.Spin = Spread(recipe.TurnSpread);
                break;
            case PictureTurn.Spin:
                // A spread of 100 gives 80 to 120 degrees per second, either way round.
                one.Spin = recipe.TurnSpread * (0.8f + 0.4f * Chance()) * (Chance() < 0.5f ? -1f : 1f);
                break;
        }
    }

    /// <summary>
    /// A half of 0 uses up no roll.
    /// </summary>
    private float Spread(float half) => half == 0f ? 0f : (Chance() * 2f - 1f) * half;

    /// <summary>
    /// No direction can be read from a zero vector, so it rolls one.
    /// </summary>
    private float AngleOf(Vector2 way) => way == Vector2.Zero ? Chance() * 360f : MathF.Atan2(way.Y, way.X) * 180f / MathF.PI;

    private Vector2 InShape(BirthShape shape, Vector2 size)
    {
        if (size == Vector2.Zero)
            return size;
        // For a box the size is its whole width and height; for the round shapes below it is the
        // radius.
        if (shape == BirthShape.Box)
            return new Vector2(Chance() - 0.5f, Chance() - 0.5f) * size;
        var (sin, cos) = MathF.SinCos(Chance() * MathF.Tau);
        // The root spreads them evenly over the area: a quarter of the rolls falls within half the
        // radius, which holds a quarter of the disc.
        return new Vector2(cos, sin) * size * (shape == BirthShape.Ring ? 1f : MathF.Sqrt(Chance()));
    }

    /// <summary>Everything flies on; who has lived long enough is gone.</summary>
    public void Step(ParticleRecipe recipe, float duration)
    {
        // Two half steps lose as much speed as one whole step.
        float kept = MathF.Exp(-recipe.Drag * duration);
        int living = 0;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int i = 0; i < count; i++)
        {
            ref var one = ref particles[i];
            // Who is born within this step flies only for the rest of it: age -0.01 and a step of
            // 0.016 give 0.006.
            float flown = one.Age < 0f ? MathF.Max(0f, one.Age + duration) : duration;
            one.Age += duration;
            if (one.Age >= one.Life)
                continue;

            one.Speed.Y -= recipe.Pull * flown;
            one.Speed *= kept;
            var speed = one.Speed + new Vector2(0f, one.Rise);
            if (recipe.Sway != 0f)
                speed.X += recipe.Sway * MathF.Sin(one.Phase + 5f * one.Age);
            if (one.Drift != Vector2.Zero)
                speed += one.Drift * new Vector2(MathF.Sin(one.Phase * 3f + 3.1f * one.Age), MathF.Sin(one.Phase * 5f + 3.7f * one.Age));
            one.Place += speed * flown;

            // Falls from 1 at birth to 0.4 at the end of life.
            float slowing = 1f - SpinLoss * one.Age / one.Life;
            one.Angle += one.Spin * slowing * flown;
            if (recipe.Orbit != 0f)
            {
                var turn = Matrix3x2.CreateRotation(-recipe.Orbit * slowing * flown * MathF.PI / 180f);
                one.Place = one.Centre + Vector2.TransformNormal(one.Place - one.Centre, turn);
                // The speed turns along, or it would pull the particle off its circle.
                one.Speed = Vector2.TransformNormal(one.Speed, turn);
            }

            least = Vector2.Min(least, one.Place);
            most = Vector2.Max(most, one.Place);
            // Survivors move up over places already dealt with, which keeps their order.
            if (living != i)
                particles[living] = one;
            living++;
        }

        count = living;
        Places = living == 0 ? default : new Box(least, most);
        if (living == 0)
            Clear();
    }

    /// <summary>The matrix leads from the space of the particles to that of the batch; sizes are multiplied on top.</summary>
    public void Draw(ParticleRecipe recipe, QuadBatch batch, in Matrix3x2 to, float sizeFactor, in Color tint)
    {
        for (int i = 0; i < count; i++)
        {
            ref readonly var one = ref particles[i];
            var picture = recipe.Pictures[one.Picture];
            if (!picture.IsReady)
                continue;

            // One added since the last step may have an age below 0 and is drawn as newborn.
            float lived = MathF.Max(0f, one.Age) / one.Life;
            float size = one.Size * At(recipe.Sizes, lived) * 0.01f * sizeFactor;
            if (size <= 0f)
                continue;
            Vector2 right;
            float length = size;
            if (recipe.Turn == PictureTurn.Along || recipe.Stretch != 0f)
            {
                float speed = one.Speed.Length();
                length *= 1f + recipe.Stretch * speed;
                // At rest there is no direction to follow, and dividing by 0 would spoil the quad,
                // so the angle counts.
                right = recipe.Turn == PictureTurn.Along && speed > 0f ? one.Speed / speed : RightAt(one.Angle);
            }
            else
            {
                right = one.Angle == 0f ? Vector2.UnitX : RightAt(one.Angle);
            }

            // Taken before right is mirrored and stretched, so that neither turns the picture over
            // nor makes it higher.
            var up = new Vector2(-right.Y, right.X) * size;
            right *= one.IsMirrored ? -length : length;
            up = Vector2.TransformNormal(up, to);
            right = Vector2.TransformNormal(right, to);
            var frame = picture.Frame;
            // The upper left corner; the frame is measured from the particle's place, and the
            // height then runs down.
            var corner = Vector2.Transform(one.Place, to) + right * frame.Min.X + up * frame.Max.Y;
            var color = At(recipe.Colors[one.Chain], lived) * one.Tint * tint;
            batch.Add(corner, right * frame.Width, up * -frame.Height, picture.Page!, picture.UvMin, picture.UvMax, color.Packed, recipe.Blend);
        }
    }

    private static Vector2 RightAt(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180f);
        return new Vector2(cos, sin);
    }

    /// <summary>
    /// Needs at least one step. Steps 0, 1, 0 at part 0.25 give 0.5; from part 1 on it is the last
    /// step.
    /// </summary>
    private static float At(float[] steps, float part)
    {
        float at = part * (steps.Length - 1);
        int before = (int)at;
        return before >= steps.Length - 1 ? steps[^1] : steps[before] + (steps[before + 1] - steps[before]) * (at - before);
    }

    private static Color At(Color[] steps, float part)
    {
        float at = part * (steps.Length - 1);
        int before = (int)at;
        return before >= steps.Length - 1 ? steps[^1] : Color.Blend(steps[before], steps[before + 1], at - before);
    }
}
