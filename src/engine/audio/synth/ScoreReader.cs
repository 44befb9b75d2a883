/*
 * Turns the text of a score into a MusicScore whose notes carry times in seconds. Read runs two
 * passes: ReadLines gathers settings, parts and sections, then CountOut, which needs the whole
 * text, walks the sections in playing order, bar by bar and part by part, through CountWords and
 * CountItem to single notes. A part is known by its index, which must mean the same in
 * score.Parts, players, the lines of a section and the notes. Mistakes in the text go to Complain,
 * and reading goes on.
 */
namespace Cindervale.Engine;

/// <summary>Reads a score and counts it out into notes.</summary>
public sealed class ScoreReader
{
    private sealed class Section(string name)
    {
        public readonly string Name = name;
        public MusicKey? Key;
        public Sweep? Tempo;
        public List<string> Chords = [];
        public int ChordsLine;
        public readonly Dictionary<int, Line> Lines = [];
        /// <summary>
        /// Chords decide the length if there are any, otherwise the longest line. DefaultIfEmpty
        /// gives 0 for an empty section, where Max alone would throw.
        /// </summary>
        public int BarCount => Chords.Count > 0 ? Chords.Count : Lines.Values.Select(static line => line.Bars.Count).DefaultIfEmpty().Max();
    }

    /// <summary>What one part plays in a section, and where that stands in the text.</summary>
    private sealed record Line(Sweep Gain, List<string> Bars, int Number);

    private readonly record struct Bar(float Start, float Length, MusicChord?[] Chords, MusicKey Key)
    {
        /// <summary>
        /// The small addition keeps a time that rounding left just under a border out of the chord
        /// before it. With four chords in a 2-second bar, 0.5 seconds in gives 0.25 * 4 = 1, the
        /// second chord. The array must not be empty; ReadChords sees to that.
        /// </summary>
        public MusicChord? ChordAt(float time) =>
            Chords[int.Clamp((int)(((time - Start) / Length * Chords.Length) + 0.001f), 0, Chords.Length - 1)];
    }

    /// <summary>Where a part stands while the score is counted out.</summary>
    private sealed class Player(MusicPart part, SoundDice dice)
    {
        public readonly MusicPart Part = part;
        public SoundDice Dice = dice;
        public int[] Voices = [];                  // the last whole chord
        public int Bass = part.Lowest + 5;         // the last note under a chord
        /// <summary>
        /// FirstHeld is an index into score.Notes, so nothing may reorder that list until the
        /// counting is over.
        /// </summary>
        public int FirstHeld, HeldCount;           // the notes that "-" makes longer
    }

    private const float SlowestTempo = 20f; // a slip of the pen must not fill the memory with one bar
    private const int HighestBass = 14; // half steps above the lowest note of the part

    private readonly SoundText text;
    private readonly MusicScore score;
    private readonly Dictionary<string, Section> sections = [];
    private readonly List<string> order = [];
    private readonly List<Player> players = [];
    private MusicKey key = new(0, [0, 2, 4, 5, 7, 9, 11]);
    private Sweep tempo = new(90f);
    /// <summary>
    /// Sections copy key and tempo at their heading, but the metre is looked up while counting, so
    /// the last metre line rules the whole score.
    /// </summary>
    private float barLength = 1f; // in whole notes
    private float echoBeats;
    private int orderLine, countedLine; // of the text, for complaints

    private ScoreReader(SoundText text, string name)
    {
        this.text = text;
        score = new MusicScore(name);
    }

    public static MusicScore Read(SoundText text, IReadOnlyDictionary<string, SoundRecipe> instruments)
    {
        var reader = new ScoreReader(text, text.Name);
        reader.ReadLines(instruments);
        reader.CountOut();
        return reader.score;
    }

    private void ReadLines(IReadOnlyDictionary<string, SoundRecipe> instruments)
    {
        Section? section = null;
        while (text.NextLine())
        {
            string word = text.Take();
            if (text.IsIndented && section != null)
                ReadSectionLine(section, word);
            else if (word == "section")
                section = ReadSection();
            else if (word == "part")
                ReadPart(instruments);
            else
                ReadSetting(word);
        }
    }

    private void ReadSetting(string word)
    {
        switch (word)
        {
            case "loud": score.Loudness = text.TakeNumber(word); break;
            case "tempo": tempo = text.TakeSweep(word); break;
            case "metre": ReadMetre(); break;
            case "key": key = ReadKey() ?? key; break;
            case "room": (score.RoomSeconds, score.RoomBright) = (text.TakeNumber(word), text.TakeNumber(3200f)); break;
            case "echo": (echoBeats, score.EchoFeedback) = (text.TakeNumber(word), text.TakeNumber(0.35f)); break;
            case "ends": (score.Loops, score.FadeIn, score.FadeOut) = (false, text.TakeNumber(0f), text.TakeNumber(1f)); break;
            case "play":
                orderLine = text.LineNumber;
                while (text.HasWord)
                    order.Add(text.Take());
                break;
            default: text.Complain($"a score has no setting '{word}'; the line is skipped"); break;
        }
    }

    private void ReadMetre()
    {
        string[] halves = text.Take().Split('/');
        // The cast keeps the fraction: 3/4 becomes 0.75, which at tempo 90 lasts 0.75 * 240 / 90 =
        // 2 seconds.
        if (halves.Length == 2 && int.TryParse(halves[0], out int beats) && int.TryParse(halves[1], out int unit) && unit > 0)
            barLength = (float)beats / unit;
        else
            text.Complain("a metre looks like 3/4; the last one stays");
    }

    private MusicKey? ReadKey()
    {
        var read = MusicKey.Read(text.Take(), text.Take());
        if (read == null)
            text.Complain("a key looks like 'd dorian'; the last one stays");
        return read;
    }

    private void ReadPart(IReadOnlyDictionary<string, SoundRecipe> instruments)
    {
        string name = text.Take();
        string instrument = text.Take();
        // An unknown instrument adds neither part nor player, so the two lists stay in step.
        if (!instruments.TryGetValue(instrument, out var recipe))
        {
            text.Complain($"there is no instrument '{instrument}'; the part '{name}' stays silent");
            return;
        }
        var part = new MusicPart(name, recipe) { Gain = text.TakeNumber(0f) };
        while (text.HasWord)
        {
            string word = text.Take();
            switch (word)
            {
                case "pan": part.Pan = text.TakeNumber(word); break;
                case "room": part.Room = text.TakeNumber(word); break;
                case "echo": part.Echo = text.TakeNumber(word); break;
                case "from": part.Lowest = NoteNames.Read(text.Take()) ?? part.Lowest; break;
                case "strum": part.Strum = text.TakeNumber(word) / 1000f; break;
                case "loose": part.Looseness = text.TakeNumber(word) / 1000f; break;
                default: text.Complain($"a part has no setting '{word}'; it is skipped"); break;
            }
        }
        // The player is made after the settings are read, because its first Bass comes from
        // Lowest, which "from" may have moved. The index in the seed gives two parts of the same
        // name different dice.
        players.Add(new Player(part, new SoundDice(SoundDice.Seed(name, players.Count))));
        score.Parts.Add(part);
    }

    private Section ReadSection()
    {
        // Takes the key and tempo in force at this heading, so later changes reach only sections
        // below. A copy takes those of its model instead.
        var section = new Section(text.Take()) { Key = key, Tempo = tempo };
        if (text.HasWord) // "section B like A" starts as a copy
        {
            text.Take();
            if (sections.TryGetValue(text.Take(), out var other))
            {
                (section.Key, section.Tempo, section.Chords, section.ChordsLine) = (other.Key, other.Tempo, other.Chords, other.ChordsLine);
                foreach (var (part, line) in other.Lines)
                    section.Lines[part] = line;
            }
            else
            {
                text.Complain("the section to copy must stand above; this one starts empty");
            }
        }
        sections[section.Name] = section;
        return section;
    }

    private void ReadSectionLine(Section section, string word)
    {
        if (word == "key")
        {
            section.Key = ReadKey() ?? key;
            return;
        }
        if (word == "tempo")
        {
            section.Tempo = text.TakeSweep(word);
            return;
        }

        var gain = text.HasWord && text.Word != "|" ? text.TakeSweep("the gain of a line") : new Sweep(0f);
        int first = text.Line.IndexOf('|');
        // Cut from the raw line, since a bar holds several words. "lead -6 | 1 3 | % |" gives "1
        // 3" and "%"; without trimming the closing '|' there would be an empty third bar.
        var bars = first < 0 ? [] : text.Line[(first + 1)..].TrimEnd().TrimEnd('|').Split('|').Select(static bar => bar.Trim()).ToList();
        // Going forward lets a row of "%" repeat one bar, as each copies a bar already filled in.
        for (int i = 1; i < bars.Count; i++)
        {
            if (bars[i] == "%")
                bars[i] = bars[i - 1];
        }
        if (word == "chords")
        {
            (section.Chords, section.ChordsLine) = (bars, text.LineNumber);
            return;
        }
        int part = score.Parts.FindIndex(part => part.Name == word);
        if (part < 0)
            text.Complain($"there is no part '{word}'; the line is skipped");
        else if (bars.Count == 0 || bars is ["off"])
            section.Lines.Remove(part);
        else
            section.Lines[part] = new Line(gain, bars, text.LineNumber);
    }

    private void CountOut()
    {
        float time = 0f;
        // Kept outside the loops, so bars without symbols go on with the last chord, even across
        // sections. It is null until one is read.
        MusicChord? chord = null;
        foreach (string name in order.Count > 0 ? order : [.. sections.Keys])
        {
            if (!sections.TryGetValue(name, out var section))
            {
                text.Complain($"'play' names a section '{name}' that does not exist; it is left out", orderLine);
                continue;
            }
            int barCount = section.BarCount;
            for (int bar = 0; bar < barCount; bar++)
            {
                // A whole note is four beats, hence 240 seconds over the tempo: a 4/4 bar at 120
                // lasts 2 seconds. A sweeping tempo is taken at the middle of the bar.
                float seconds = barLength * 240f / MathF.Max(SlowestTempo, section.Tempo!.At(bar + 0.5f, barCount));
                string symbols = section.Chords.Count > 0 ? section.Chords[bar] : "";
                // The text has been read to its end by now, so complaints need a remembered line:
                // first that of the chords, then that of each part.
                countedLine = section.ChordsLine;
                var counted = new Bar(time, seconds, ReadChords(symbols, ref chord), section.Key!);
                for (int part = 0; part < players.Count; part++)
                {
                    if (!section.Lines.TryGetValue(part, out var line))
                    {
                        // After a rest, a "-" in a later bar must not lengthen the notes from
                        // before it.
                        players[part].HeldCount = 0;
                        continue;
                    }
                    countedLine = line.Number;
                    float strength = MathF.Pow(10f, line.Gain.At(bar + 0.5f, barCount) / 30f); // quieter is also darker
                    // Short lines start again: two bars under eight chords are played four times.
                    // ReadSectionLine stores no line without bars, so the divisor is above 0.
                    CountWords(part, line.Bars[bar % line.Bars.Count], time, seconds, strength, counted);
                }
                time += seconds;
            }
        }
        score.Seconds = time;
        score.EchoSeconds = echoBeats * 60f / tempo.Start;
        // Parts are appended one after another, and strum and looseness shift their starts, so the
        // notes are not yet in order of time. This must follow the counting, because "-" finds
        // notes by index.
        score.Notes.Sort(static (one, other) => one.Start.CompareTo(other.Start));
    }

    private MusicChord?[] ReadChords(string symbols, ref MusicChord? last)
    {
        string[] words = symbols.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Even an empty bar gets one slot, for the chord carried over. "X - Y" gives X, X, Y, a
        // third of the bar each.
        var chords = new MusicChord?[int.Max(1, words.Length)];
        for (int i = 0; i < chords.Length; i++)
        {
            if (i < words.Length && words[i] != "-")
            {
                last = MusicChord.Read(words[i]) ?? last;
                if (MusicChord.Read(words[i]) == null)
                    text.Complain($"'{words[i]}' is no chord; the last one stays", countedLine);
            }
            chords[i] = last;
        }
        return chords;
    }

    /// <summary>Shares the time of a bar, or of a bracket in it, evenly among its words.</summary>
    private void CountWords(int part, string words, float start, float length, float strength, in Bar bar)
    {
        // In a 2-second bar "1 (3 5) 5 -" has four items of 0.5 seconds; the bracket shares its
        // own, so its 3 starts at 0.5 and its 5 at 0.75.
        var items = SplitItems(words);
        for (int i = 0; i < items.Count; i++)
        {
            float at = start + (length * i / items.Count);
            float lasts = length / items.Count;
            if (items[i].StartsWith('(') && items[i].EndsWith(')'))
                CountWords(part, items[i][1..^1], at, lasts, strength, bar);
            else
                CountItem(part, items[i], at, lasts, strength, bar);
        }
    }

    private static List<string> SplitItems(string words)
    {
        var items = new List<string>();
        int depth = 0, start = 0;
        // Goes one past the end to close the last item. Spaces split only outside brackets, so "1
        // (3 5) 5" gives three items.
        for (int i = 0; i <= words.Length; i++)
        {
            bool ends = i == words.Length || (words[i] == ' ' && depth == 0);
            if (i < words.Length)
                depth += words[i] == '(' ? 1 : words[i] == ')' ? -1 : 0;
            if (!ends)
                continue;
            if (i > start)
                items.Add(words[start..i]);
            start = i + 1;
        }
        return items;
    }

    private void CountItem(int part, string item, float at, float lasts, float strength, in Bar bar)
    {
        var player = players[part];
        if (item == ".")
        {
            player.HeldCount = 0;
            return;
        }
        if (item == "-")
        {
            // Lengthens all notes of the last item, a whole chord at once. A bar line does not
            // clear them, so a "-" that opens a bar ties over it.
            for (int i = 0; i < player.HeldCount; i++)
            {
                var note = score.Notes[player.FirstHeld + i];
                score.Notes[player.FirstHeld + i] = note with { Length = note.Length + lasts };
            }
            return;
        }

        // Looked up before looseness moves the start, or a note played early could get the chord
        // before its own.
        var chord = bar.ChordAt(at);
        strength *= 1f + (0.05f * player.Dice.Both());
        strength *= item.EndsWith('!') ? 1.3f : item.EndsWith('?') ? 0.65f : 1f;
        at = MathF.Max(0f, at + (player.Part.Looseness * player.Dice.Both()));
        player.FirstHeld = score.Notes.Count;
        foreach (float pitch in ReadPitches(player, item.TrimEnd('!', '?'), chord, bar.Key))
        {
            // With a strum of 0.03 the third note starts 0.06 late and is 0.06 shorter, so the
            // chord still ends together.
            float late = player.Part.Strum * (score.Notes.Count - player.FirstHeld);
            score.Notes.Add(new MusicNote(part, at + late, MathF.Max(0.02f, lasts - late), pitch, strength));
        }
        player.HeldCount = score.Notes.Count - player.FirstHeld;
    }

    private IEnumerable<float> ReadPitches(Player player, string item, MusicChord? chord, MusicKey scale)
    {
        // The instrument's own note, counted in half steps with 440 Hz as 69; 220 Hz gives 57.
        if (item == "x")
            return [69f + (12f * MathF.Log2(player.Part.Instrument.Note / 440f))];
        if (item == "*" && chord != null)
            return (player.Voices = chord.Voice(player.Voices, player.Part.Lowest)).Select(static voice => (float)voice);

        var pitches = new List<float>();
        foreach (string word in item.Split('+'))
        {
            if (NoteNames.Read(word) is { } note)
            {
                pitches.Add(note);
                continue;
            }
            string digits = word.TrimEnd('\'', ',');
            if (chord == null || !int.TryParse(digits, out int step) || step < 0)
            {
                text.Complain($"'{word}' is neither a note nor a step of a chord; it is silent", countedLine);
                continue;
            }
            int root = step == 0 ? chord.Bass : chord.Root;
            // Puts the root into the octave from Lowest upwards. The second remainder is needed
            // because % can be negative: for Lowest 40 and root 0, -40 % 12 is -4, plus 12 is 8,
            // so the pitch is 48.
            int pitch = player.Part.Lowest + ((((root - player.Part.Lowest) % 12) + 12) % 12);
            // Step 0 goes up an octave when it lies more than 6 under the last bass and still fits
            // the range. With Lowest 40 and last bass 47, pitch 40 is 7 under, and 52 does not
            // pass 54, so it becomes 52.
            if (step > 0)
                pitch += chord.HalfStepsTo(step, scale);
            else if (player.Bass - pitch > 6 && pitch + 12 <= player.Part.Lowest + HighestBass)
                pitch += 12; // a bass walks, it does not jump
            // Remembered before the octave signs count, so "0'" does not pull later bass notes up
            // with it.
            if (step == 0)
                player.Bass = pitch;
            pitch += 12 * (word.Count(static sign => sign == '\'') - word.Count(static sign => sign == ','));
            pitches.Add(pitch);
        }
        return pitches;
    }
}
