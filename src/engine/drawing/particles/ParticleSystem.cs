namespace Cindervale.Engine;

/// <summary>
/// Emits the particles of a <see cref="ParticleRecipe"/>: at once where the game says so (<see cref="Emit(int, Vector2, bool, float, float)"/>), or steadily
/// at the place of its object. Begins anew each time it starts to run.
/// </summary>
public sealed class ParticleSystem : Drawable
{
    private const float FreshFor = 0.05f; // seconds
    private const float WeightOfFresh = 3f;

    private static readonly List<ParticleSystem> everywhere = [];
    private static uint lastSeed;

    [Copied] private ParticleRecipe? recipe;
    [Copied] private ParticleSettings settings = new();
    [Copied] private float? rate;
    [Copied] private bool? isLocal;

    private readonly ParticleCloud cloud = new(++lastSeed);
    private float owed; // particles that are due, or seconds to the next one where there are pauses
    private Vector2? lastPlace;
    private float fresh; // particles of the last bursts, less and less

    /// <summary>So many at most live at once on the whole screen, or a fight cannot be read any more; the oldest behind the figures go first.</summary>
    public static int MostAlive { get; set; } = 400;

    /// <summary>What is left of shared bursts: less than 1 where a crowd has to be read behind them.</summary>
    public static float ShareOfBursts { get; set; } = 1f;

    /// <summary>The player's choice. It counts for recipes that name two rates, and for lavish ones.</summary>
    public static ParticleDensity Density { get; set; } = ParticleDensity.High;

    /// <summary>Told for every emission.</summary>
    internal static event Action<ParticleSystem, int>? Emitted;

    /// <summary>Starts to emit as soon as it runs.</summary>
    public bool PlaysAtOnce = true;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled;

    /// <summary>Disappears behind every <see cref="SpriteMask"/>.</summary>
    public bool OnlyOutsideMasks;

    /// <summary>Off: nothing new comes, and nothing else changes.</summary>
    public bool EmissionIsOn = true;

    /// <summary>How much of the recipe's rate is enough here.</summary>
    public float PartOfRate = 1f;

    public ParticleRecipe? Recipe
    {
        get => recipe;
        set
        {
            recipe = value;
            cloud.Clear();
            ExpectUsual();
        }
    }

    /// <summary>So that a steady fire makes no garbage, however long it burns.</summary>
    private void ExpectUsual()
    {
        if (recipe != null)
            cloud.Expect(Math.Max(recipe.UsualNumber, (int)((rate ?? 0f) * recipe.Life.To) + 1));
    }

    /// <summary>Particles a second. The recipe's, as the player's <see cref="Density"/> wants it, unless it was set.</summary>
    public float Rate
    {
        get => rate ?? PartOfRate * (recipe?.RateFor(Density) ?? 0f);
        set
        {
            rate = value;
            ExpectUsual();
        }
    }

    #region What can differ from the recipe

    /// <summary>Multiplied with the colours of the recipe.</summary>
    public Color Color { get => settings.Color; set => settings.Color = value; }

    /// <summary>Width and height of the box where particles are born; radii of a disc or ring. Null means the recipe's.</summary>
    public Vector2? ShapeSize { get => settings.ShapeSize; set => settings.ShapeSize = value; }

    public Vector2 ShapePlace { get => settings.ShapePlace; set => settings.ShapePlace = value; }

    /// <summary>The middle of the fan in which they fly off, in degrees. Null means the recipe's.</summary>
    public float? Aim { get => settings.Aim; set => settings.Aim = value; }

    /// <summary>Its particles move, turn and grow with its object; if not, they stay where they were born, and only their size follows it.</summary>
    public bool IsLocal { get => isLocal ?? recipe?.IsLocal ?? false; set => isLocal = value; }

    #endregion

    #region Playing

    /// <summary>Emits steadily, as its recipe says. False after <see cref="Stop"/> and while paused.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>How many particles live.</summary>
    public int Count => cloud.Count;

    public void Play()
    {
        IsPlaying = true;
        IsPaused = false;
        lastPlace = null;
    }

    /// <summary>Nothing new comes; those that live finish their flight.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Everything stands still in the air until <see cref="Play"/>.</summary>
    public void Pause()
    {
        IsPlaying = false;
        IsPaused = true;
    }

    public void Clear() => cloud.Clear();

    /// <summary>Emits at once at its own place, whether it plays or not.</summary>
    public void Emit(int number)
    {
        if (recipe != null && number > 0)
            Emit(number, FromEmitter);
    }

    /// <summary>Emits at once somewhere else; what already flies stays where it is. Fans look to the left if it is mirrored.</summary>
    /// <param name="size">Makes the whole burst larger or smaller.</param>
    /// <param name="climb">Turns the fan upwards by so many degrees, whichever way it looks.</param>
    public void Emit(int number, Vector2 at, bool mirrored = false, float size = 1f, float climb = 0f)
    {
        if (recipe == null || number <= 0)
            return;
        if (recipe.IsShared)
        {
            float share = ShareOfBursts * number / (number + WeightOfFresh * fresh);
            (number, size) = number == 1 ? (1, size * MathF.Sqrt(share)) : ((int)MathF.Ceiling(number * share), size);
            fresh += number;
        }

        var place = IsLocal || canvas != null ? Vector2.Transform(at, Inverse(Space)) : at;
        var turn = climb == 0f ? Matrix3x2.Identity : Matrix3x2.CreateRotation(climb * MathF.PI / 180f);
        Emit(number, turn * Matrix3x2.CreateScale(mirrored ? -size : size, size) * Matrix3x2.CreateTranslation(place), size);
    }

    private void Emit(int number, in Matrix3x2 from, float size = 1f)
    {
        number = recipe!.BurstFor(Density, number);
        for (int i = 0; i < number; i++)
            cloud.Add(recipe, settings, from, age: -Delta, size);
        Emitted?.Invoke(this, number);
    }

    /// <summary>Fills the air with what would be there if it had played for a while.</summary>
    public void Warm(float seconds)
    {
        const float Step = 0.1f;
        for (float left = seconds; left > 0f; left -= Step)
            Advance(Step);
    }

    #endregion

    #region Frames

    private float Delta => IsUnscaled ? Clock.UnscaledDelta : Clock.FrameDelta;

    public override void OnEnabled()
    {
        base.OnEnabled();
        everywhere.Add(this);
        cloud.Clear();
        owed = 0f;
        IsPaused = false;
        if (PlaysAtOnce)
            Play();
    }

    public override void OnDisabled()
    {
        everywhere.Remove(this);
        cloud.Clear(); // others can use its room
        base.OnDisabled();
    }

    /// <summary>Late in each frame, when everything stands at its place.</summary>
    internal static void AdvanceAll()
    {
        int alive = 0;
        foreach (var system in everywhere)
        {
            system.Advance(system.Delta);
            alive += system.Count;
        }

        if (alive > MostAlive)
            Thin(behind: false, Thin(behind: true, alive - MostAlive));
    }

    private void Advance(float duration)
    {
        if (recipe == null || IsPaused)
            return;
        fresh *= MathF.Exp(-duration / FreshFor);
        if (IsPlaying && EmissionIsOn)
            EmitSteadily(duration);
        if (cloud.Count > 0)
            cloud.Step(recipe, duration);
    }

    private void EmitSteadily(float duration)
    {
        var to = FromEmitter;
        var (before, now) = (lastPlace ?? to.Translation, to.Translation);
        lastPlace = now;
        int number = 0;
        if (rate == null && recipe!.Pause.To > 0f)
        {
            for (owed -= duration; owed <= 0f; owed += cloud.Draw(recipe.Pause))
                Add(-owed);
        }
        else if (Rate > 0f)
        {
            float each = 1f / Rate;
            for (owed += duration; owed >= each; owed -= each)
                Add(owed - each);
        }

        if (number > 0)
            Emitted?.Invoke(this, number);

        // What a fast owner leaves behind is spread over its way, not heaped up once a frame.
        void Add(float age)
        {
            age = MathF.Min(age, duration);
            to.Translation = Vector2.Lerp(now, before, duration > 0f ? age / duration : 0f);
            cloud.Add(recipe!, settings, to, age - duration);
            number++;
        }
    }

    /// <summary>Takes the oldest of each system on one side of the figures, and answers how many are still too many.</summary>
    private static int Thin(bool behind, int excess)
    {
        int there = 0;
        foreach (var system in everywhere)
            there += system.recipe?.IsBehind == behind ? system.Count : 0;
        if (excess <= 0 || there == 0)
            return excess;
        float share = MathF.Min(1f, (float)excess / there);
        foreach (var system in everywhere)
        {
            if (system.recipe?.IsBehind == behind)
                system.cloud.DropOldest((int)(system.Count * share)); // a single mark among hundreds of sparks stays
        }

        return excess - there;
    }

    #endregion

    #region Drawing

    private const float CanvasUnits = 100f; // on a canvas, for one unit of a recipe

    private UICanvas? canvas;

    /// <summary>The canvas on which a <see cref="UIParticles"/> draws it. Null draws it among the sprites.</summary>
    internal UICanvas? Canvas
    {
        get => canvas;
        set
        {
            canvas = value;
            cloud.Clear();
        }
    }

    /// <summary>From the space in which its particles live to the world.</summary>
    private Matrix3x2 Space => IsLocal ? Emitter : canvas != null ? Matrix3x2.CreateScale(CanvasUnits) * canvas.Object.WorldMatrix : Matrix3x2.Identity;

    private Matrix3x2 Emitter => canvas != null ? Matrix3x2.CreateScale(CanvasUnits) * Object.WorldMatrix : Object.WorldMatrix;

    private Matrix3x2 FromEmitter => IsLocal ? Matrix3x2.Identity : canvas != null ? Emitter * Inverse(Space) : Emitter;

    private float SizeFactor => IsLocal ? 1f : MathF.Abs(Object.WorldScale.Y / (canvas?.Object.WorldScale.Y ?? 1f));

    // Something scaled to nothing has no way back; nobody sees its particles anyway.
    private static Matrix3x2 Inverse(in Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : Matrix3x2.Identity;

    public override Box WorldBounds => recipe == null || cloud.Count == 0
        ? new Box(Object.Position, Object.Position)
        : cloud.Places.Enlarged(recipe.Reach * recipe.LargestSize * SizeFactor).Transformed(Space);

    internal override bool HasContent => canvas == null && cloud.Count > 0;

    internal override void Draw(QuadBatch batch)
    {
        if (OnlyOutsideMasks)
            batch.Use(Stencil.OutsideMarks);
        Draw(batch, 1f);
        batch.Use(Stencil.None);
    }

    internal void Draw(QuadBatch batch, float alpha)
    {
        if (recipe != null)
            cloud.Draw(recipe, batch, Space, SizeFactor, Color.White.WithAlpha(alpha));
    }

    #endregion

    internal static void Reset()
    {
        lastSeed = 0;
        Emitted = null;
        MostAlive = 400;
        ShareOfBursts = 1f;
        Density = ParticleDensity.High;
    }
}
