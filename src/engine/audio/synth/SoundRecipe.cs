namespace Cindervale.Engine;

public enum TreatmentKind : byte { Room, Echo, Chorus, Low, High, Drive }

/// <summary>Something that happens to the whole sound after its layers are mixed.</summary>
public sealed record SoundTreatment(TreatmentKind Kind, float A, float B, float C);

/// <summary>A sound effect as it is written: how loud and how varied it is, its layers, and the treatment of the whole.</summary>
public sealed class SoundRecipe(string name, string group)
{
    public string Name { get; } = name;

    /// <summary>The file it stands in; the game gives every group its own volume.</summary>
    public string Group { get; } = group;

    public float Loudness = -20f;    // dB of the loudest eighth of a second
    public int Takes = 1;            // versions to play in turn
    public float Shake = 0.05f;      // how far every number of a take may stray
    public float PitchSpread = 0.03f; // how far the game may bend the pitch at every play
    public float Pause;              // least seconds from one play to the next
    public float Note = 440f;        // what "x1" means
    public float Loop;               // seconds; above 0 the end runs into the beginning
    public bool IsStereo;

    /// <summary>A row of equal steps or coins is what a machine does. Only menus speak evenly.</summary>
    public bool VariesInForce => Takes > 1 && Loop == 0f && Group != "ui";

    public readonly List<SoundLayer> Layers = [];
    public readonly List<SoundTreatment> Treatments = [];
}
