/*
 * Turns the lines of a text into recipes, each with its layers and treatments. Read looks at one
 * line at a time and hands it to ReadHeader, ReadTreatment or ReadLayer, which take its words from
 * left to right; ReadLayer passes each setting on to ReadSetting. The text object holds the place
 * in the line, so the order of the Take calls is the grammar. Mistakes are reported through
 * Complain and reading goes on.
 */
namespace Cindervale.Engine;

/// <summary>Reads sounds and instruments. A name at the margin starts one; the indented lines below it are its layers and treatments.</summary>
public static class RecipeReader
{
    public static List<SoundRecipe> Read(SoundText text)
    {
        var recipes = new List<SoundRecipe>();
        while (text.NextLine())
        {
            // The order of these tests matters. ReadTreatment leaves the line untouched when its
            // first word is no treatment, so ReadLayer can still read it; ReadLayer takes that
            // word at once and complains if it does not know it, so it has to come last.
            if (!text.IsIndented)
                recipes.Add(ReadHeader(text));
            else if (recipes.Count == 0)
                text.Complain("a layer needs the name of a sound above it; it is left out");
            else if (ReadTreatment(text) is { } treatment)
                recipes[^1].Treatments.Add(treatment);
            else if (ReadLayer(text) is { } layer)
                recipes[^1].Layers.Add(layer);
        }
        return recipes;
    }

    private static SoundRecipe ReadHeader(SoundText text)
    {
        var recipe = new SoundRecipe(text.Take(), text.Name);
        // The loudness stands without a key right after the name, so it must be read before the
        // loop takes the next word as a key.
        recipe.Loudness = text.TakeNumber(recipe.Loudness);
        while (text.HasWord)
        {
            string key = text.Take();
            switch (key)
            {
                // Texts give percent and milliseconds, recipes hold fractions and seconds: "shake
                // 20" becomes 0.2 and "pause 250" becomes 0.25. At least one take is made, so
                // "takes 0" counts as 1.
                case "takes": recipe.Takes = int.Max(1, (int)text.TakeNumber(key)); break;
                case "shake": recipe.Shake = text.TakeNumber(key) / 100f; break;
                case "bend": recipe.PitchSpread = text.TakeNumber(key) / 100f; break;
                case "pause": recipe.Pause = text.TakeNumber(key) / 1000f; break;
                // A note is read like a pitch that may move, but only the value it starts from is
                // kept.
                case "note": recipe.Note = text.TakeSweep(key).Start; break;
                case "loop": recipe.Loop = text.TakeNumber(key) / 1000f; break;
                case "stereo": recipe.IsStereo = true; break;
                default: text.Complain($"a sound has no setting '{key}'; it is skipped"); break;
            }
        }
        return recipe;
    }

    /// <summary>
    /// Gives null, with no word taken, when the line is not a treatment. "low" and "high" are also
    /// filters of a layer: as the first word of a line they treat the whole sound, after a source
    /// they belong to that layer.
    /// </summary>
    private static SoundTreatment? ReadTreatment(SoundText text)
    {
        // A treatment starts with its own name, a layer with that of its source.
        TreatmentKind? kind = text.Word switch
        {
            "room" => TreatmentKind.Room,
            "echo" => TreatmentKind.Echo,
            "chorus" => TreatmentKind.Chorus,
            "low" => TreatmentKind.Low,
            "high" => TreatmentKind.High,
            "drive" => TreatmentKind.Drive,
            _ => null,
        };
        if (kind == null)
            return null;
        string name = text.Take();
        // Arguments are evaluated from left to right, so their order here is the order of the
        // numbers in the line. The last arm serves both the low and the high treatment.
        return kind switch
        {
            TreatmentKind.Room => new(kind.Value, text.TakeNumber(name), text.TakeNumber(0.8f), text.TakeNumber(3500f)),
            TreatmentKind.Echo => new(kind.Value, text.TakeNumber(name), text.TakeNumber(0.4f), text.TakeNumber(0.3f)),
            TreatmentKind.Chorus => new(kind.Value, text.TakeNumber(name), text.TakeNumber(0.8f), 0f),
            TreatmentKind.Drive => new(kind.Value, text.TakeNumber(name), 0f, 0f),
            _ => new(kind.Value, text.TakeNumber(name), text.TakeNumber(0.7f), 0f),
        };
    }

    /// <summary>
    /// Reads one layer from the words left in the line: the source, for noise a colour or for a bar
    /// a shape, then the pitch, then settings in free order. An unknown source gives null, and the
    /// caller adds nothing.
    /// </summary>
    public static SoundLayer? ReadLayer(SoundText text)
    {
        var layer = new SoundLayer();
        string source = text.Take();
        switch (source)
        {
            case "sine": layer.Source = SourceKind.Sine; break;
            case "triangle": layer.Source = SourceKind.Triangle; break;
            case "saw": layer.Source = SourceKind.Saw; break;
            case "pulse": layer.Source = SourceKind.Pulse; break;
            case "pair": layer.Source = SourceKind.Pair; break;
            case "pluck": layer.Source = SourceKind.Pluck; break;
            case "dust": layer.Source = SourceKind.Dust; break;
            case "noise":
                layer.Source = SourceKind.Noise;
                layer.Color = TakeName<NoiseColor>(text);
                break;
            case "bar":
                layer.Source = SourceKind.Bar;
                layer.Shape = TakeName<BarShape>(text);
                break;
            default:
                text.Complain($"there is no source '{source}'; the layer is left out");
                return null;
        }
        // Noise has no pitch, so the word after its colour is already the first setting.
        if (layer.Source != SourceKind.Noise)
            layer.Pitch = text.TakeSweep("the pitch");

        while (text.HasWord)
            ReadSetting(text, layer, text.Take());
        // This waits until all settings are read, because "ring" may stand anywhere in the line.
        // "ring 1500" without an envelope gives a hold of 1.5 seconds. A hold written as 0 counts
        // as left out and is replaced too.
        if (layer.Source is SourceKind.Pluck or SourceKind.Bar && layer.Hold == 0f && !layer.IsHeld)
            layer.Hold = layer.Ring; // a struck thing fades by itself
        return layer;
    }

    /// <summary>
    /// Takes the values that belong to one key and writes them into the layer; the key itself is
    /// already taken. A setting given twice keeps its later value, except that filters add up in
    /// the order they are written.
    /// </summary>
    private static void ReadSetting(SoundText text, SoundLayer layer, string key)
    {
        switch (key)
        {
            case "at":
                layer.Start = text.TakeNumber(key) / 1000f;
                break;
            case "env":
                // "env 5 100 300" becomes 0.005, 0.1 and 0.3 seconds. "held" writes attack and
                // decay as well, so of the two the later one decides these.
                layer.Attack = text.TakeNumber(key) / 1000f;
                layer.Hold = text.TakeNumber(key) / 1000f;
                layer.Decay = text.TakeNumber(key) / 1000f;
                break;
            case "held":
                layer.IsHeld = true;
                layer.Attack = text.TakeNumber(key) / 1000f;
                layer.Decay = text.TakeNumber(key) / 1000f;
                layer.Sustain = text.TakeNumber(key);
                layer.Release = text.TakeNumber(key) / 1000f;
                break;
            // The same field as the fourth number of "held": written after it, "damp" replaces
            // that release; written before it, it is overwritten.
            case "damp": layer.Release = text.TakeNumber(key) / 1000f; break;
            case "gain": layer.Gain = text.TakeSweep(key); break;
            case "pan": layer.Pan = text.TakeSweep(key); break;
            case "low": layer.Filters.Add(new(FilterKind.Low, text.TakeSweep(key), text.TakeNumber(0.7f))); break;
            case "high": layer.Filters.Add(new(FilterKind.High, text.TakeSweep(key), text.TakeNumber(0.7f))); break;
            case "band": layer.Filters.Add(new(FilterKind.Band, text.TakeSweep(key), text.TakeNumber(1.5f))); break;
            case "notch": layer.Filters.Add(new(FilterKind.Notch, text.TakeSweep(key), text.TakeNumber(1.5f))); break;
            case "vowel":
                string vowels = text.Take();
                // The vowels are checked before the filter is built, so an unknown letter never
                // gets into a layer. Without a sweep after them the filter gets a steady 1.
                if (VowelFilter.Knows(vowels))
                    layer.Filters.Add(new(FilterKind.Vowel, text.IsSweep ? text.TakeSweep(key) : new(1f), text.TakeNumber(5f), vowels));
                else
                    text.Complain($"'{vowels}' is not made of the vowels a, e, i, o, u and m; the filter is left out");
                break;
            case "drive": layer.Drive = text.TakeSweep(key); break;
            case "crush":
                layer.Bits = text.TakeNumber(key);
                layer.HoldSamples = text.TakeNumber(1f);
                break;
            case "vibrato":
                layer.VibratoRate = text.TakeNumber(key);
                layer.VibratoDepth = text.TakeNumber(key);
                layer.VibratoDelay = text.TakeNumber(0f) / 1000f;
                break;
            case "tremolo":
                layer.TremoloRate = text.TakeSweep(key);
                layer.TremoloDepth = text.TakeNumber(key);
                break;
            case "steps":
                layer.StepTime = text.TakeNumber(key) / 1000f;
                var steps = new List<float>();
                // Looks at the word first and takes it only once it has proved to be a number, so
                // the key that follows stays for the next round. "steps 80 0 4 7 gain -6" gives a
                // step time of 0.08 seconds, the steps 0, 4 and 7, and leaves "gain" in the line.
                while (text.HasWord && Sweep.ReadNumber(text.Word, out float step))
                {
                    steps.Add(step);
                    text.Take();
                }
                layer.Steps = [.. steps];
                break;
            case "unison":
                // At least 1, since ScorePlayer multiplies the cost of a layer by it, and at most
                // 9: "unison 12 10" gives nine.
                layer.Unison = int.Clamp((int)text.TakeNumber(key), 1, 9);
                layer.UnisonCents = text.TakeNumber(key);
                break;
            case "repeat":
                layer.Repeats = int.Max(1, (int)text.TakeNumber(key));
                layer.Interval = text.TakeSweep(key);
                break;
            case "loose":
                layer.LooseTime = text.TakeNumber(key) / 100f;
                layer.LoosePitch = text.TakeNumber(0f);
                layer.LooseGain = text.TakeNumber(0f);
                layer.LoosePan = text.TakeNumber(0f);
                break;
            case "fade": layer.Fade = text.TakeNumber(key); break;
            case "width": layer.Width = text.TakeSweep(key); break;
            case "ratio": layer.Ratio = text.TakeSweep(key); break;
            case "index": layer.Index = text.TakeSweep(key); break;
            // Never below a hundredth of a second: the string model divides by its ring time,
            // which must not be zero.
            case "ring": layer.Ring = MathF.Max(0.01f, text.TakeNumber(key) / 1000f); break;
            case "bright": layer.Bright = text.TakeNumber(key); break;
            case "dull": layer.Dull = text.TakeNumber(key); break;
            default: text.Complain($"a layer has no setting '{key}'; it is skipped"); break;
        }
    }

    private static T TakeName<T>(SoundText text) where T : struct, Enum
    {
        string word = text.Take();
        // TryParse also accepts bare numbers, even those that no member has; IsDefined turns those
        // away. The word is used up either way, and a wrong one yields the value 0.
        if (Enum.TryParse(word, ignoreCase: true, out T value) && Enum.IsDefined(value))
            return value;
        text.Complain($"'{word}' is none of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}; the first is used");
        return default;
    }
}
