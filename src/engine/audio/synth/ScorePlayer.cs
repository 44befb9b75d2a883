/*
 * Renders a whole score into one stereo take. ShareWork cuts the time into stretches, PlayStretch
 * plays the notes of each in parallel and Mix adds them to the shared buffers of the stage. Then
 * echo, room, rumble filter, fades and packing follow, each working on what the step before left
 * there. Parallel steps need no locks because each writes only to its own range or side. In a
 * score that loops, what lies beyond the end is carried over to the beginning, so the seam is not
 * heard.
 */
namespace Cindervale.Engine;

/// <summary>Plays a score into samples on several cores: each takes a stretch of time and all notes that sound in it.</summary>
public static class ScorePlayer
{
    /// <summary>The other half belongs to the frames that go on meanwhile.</summary>
    internal static readonly ParallelOptions HalfTheCores = new() { MaxDegreeOfParallelism = int.Max(1, Environment.ProcessorCount / 2) };

    /// <summary>What is heard directly, and what the room and the echo get to hear.</summary>
    private sealed record Stage(float[] Left, float[] Right, float[] Room, float[] Echo);

    public static RenderedSound Render(MusicScore score)
    {
        int length = SoundFormat.Samples(score.FullSeconds);
        // An empty echo buffer is the sign for a score without echo; Render and Mix both test its
        // length.
        var stage = new Stage(new float[length], new float[length], new float[length], new float[score.EchoSeconds > 0f ? length : 0]);
        int[] borders = ShareWork(score, length);
        Parallel.For(1, borders.Length, HalfTheCores, i => PlayStretch(score, borders[i - 1], borders[i], stage));

        // The echo must come before the room, because AddEcho also adds to what the room hears.
        if (stage.Echo.Length > 0)
            AddEcho(score, stage);
        AddRoom(score, stage);
        var (left, right) = (stage.Left, stage.Right);
        Parallel.Invoke(HalfTheCores, () => RemoveRumble(left, score.Loops), () => RemoveRumble(right, score.Loops));
        if (!score.Loops)
            FadeEnds(score, left, right);
        return new RenderedSound(score.Name, 2, [Pack(score, left, right)]);
    }

    /// <summary>
    /// Brings the piece to its wanted average loudness and packs it, in pieces of four seconds that
    /// can be worked on in parallel.
    /// </summary>
    private static byte[] Pack(MusicScore score, float[] left, float[] right)
    {
        const int Piece = SoundFormat.Rate * 4;
        // Rounded up, so a shorter last piece counts too: 400000 samples make three pieces, the
        // last of 47200.
        int pieces = (left.Length + Piece - 1) / Piece;
        var energies = new float[pieces];
        Parallel.For(0, pieces, HalfTheCores, i =>
        {
            int count = int.Min(Piece, left.Length - (i * Piece));
            // Decibels are turned into energies before they are averaged: -10 and -20 dB are 0.1
            // and 0.01, on average 0.055 or about -12.6 dB, not -15.
            energies[i] = MathF.Pow(10f, Loudness.OfMusic(left.AsSpan(i * Piece, count), right.AsSpan(i * Piece, count)) / 10f);
        });
        // The lower limit keeps a silent score from dividing by zero.
        float gain = SoundFormat.Gain(score.Loudness) / MathF.Sqrt(MathF.Max(1e-9f, energies.Average()));

        // Two sides of two bytes each, hence the 4 here and in the offset below.
        var bytes = new byte[left.Length * 4];
        Parallel.For(0, pieces, HalfTheCores, i =>
        {
            int count = int.Min(Piece, left.Length - (i * Piece));
            RenderedSound.Pack(left.AsSpan(i * Piece, count), right.AsSpan(i * Piece, count), gain, bytes.AsSpan(i * Piece * 4));
        });
        return bytes;
    }

    /// <summary>Cuts the time into stretches that are equally much work: a full choir takes ten times as long as one harp.</summary>
    private static int[] ShareWork(MusicScore score, int length)
    {
        const int Step = SoundFormat.Rate / 4;
        var work = new float[(length / Step) + 1];
        float all = 0f;
        foreach (var note in score.Notes)
        {
            foreach (var layer in score.Parts[note.Part].Instrument.Layers)
            {
                // An estimate without a unit, as only proportions count: one voice without filters
                // costs 2, four voices with three filters cost 20.
                float cost = layer.Unison * (2f + layer.Filters.Count);
                int last = SoundFormat.Samples(note.Start + layer.LengthFor(note.Length)) / Step;
                for (int i = SoundFormat.Samples(note.Start) / Step; i <= last; i++)
                {
                    // What runs past the end is counted at the beginning, where a loop lets it be
                    // heard; this also keeps the index in range.
                    work[i % work.Length] += cost;
                    all += cost;
                }
            }
        }

        // One stretch for each full three seconds, but at least one and no more than there are
        // processors: 10 seconds make up to three stretches and so four borders. The first border
        // stays 0.
        var borders = new int[int.Clamp(length / (SoundFormat.Rate * 3), 1, Environment.ProcessorCount) + 1];
        float done = 0f;
        int next = 1;
        for (int i = 0; i < work.Length && next < borders.Length - 1; i++)
        {
            done += work[i];
            // A border falls at the end of the step in which the work reaches its share. With work
            // of 10, 10, 60 and 20 and two stretches the share is 50, so the border comes after
            // the third step. One heavy step may fill several shares; the borders then coincide
            // and the stretch between them is empty.
            while (next < borders.Length - 1 && done >= all * next / (borders.Length - 1))
                borders[next++] = int.Min(length, (i + 1) * Step);
        }
        // The last border is always the full length, and so are any that rounding left unset.
        for (; next < borders.Length; next++)
            borders[next] = length;
        return borders;
    }

    /// <summary>
    /// Plays every note that sounds between two borders. A note that began earlier is played again
    /// from its first sample, and Mix keeps only the part that lies in this stretch.
    /// </summary>
    private static void PlayStretch(MusicScore score, int from, int to, Stage stage)
    {
        // The voice and the note buffers belong to this call alone, since other stretches run at
        // the same time.
        var voice = new LayerVoice();
        int whole = stage.Left.Length;
        float[] noteLeft = [], noteRight = [];
        for (int i = 0; i < score.Notes.Count; i++)
        {
            var note = score.Notes[i];
            var part = score.Parts[note.Part];
            float seconds = 0f;
            foreach (var layer in part.Instrument.Layers)
                seconds = MathF.Max(seconds, layer.EndFor(note.Length));
            int start = SoundFormat.Samples(note.Start);
            // No longer than the piece, so a note can reach around the end of a loop only once.
            int count = int.Min(SoundFormat.Samples(seconds) + 1, whole);
            // What rings on after the last bar of a loop is heard in the first.
            bool isHeard = start < to && start + count > from;
            // In a loop of 1000 samples a note at 900 that lasts 300 ends at 1200, so its last 200
            // are heard again in a stretch that starts at 0. Such a note keeps its full count,
            // because its tail is still needed.
            bool isHeardAgain = score.Loops && start + count - whole > from;
            if (!isHeard && !isHeardAgain)
                continue;
            if (!isHeardAgain)
                count = int.Min(count, to - start); // the next stretch plays the rest

            // Twice the need, so that slightly longer notes do not allocate again. The buffers are
            // reused and must be cleared before the layers of the next note gather in them.
            if (noteLeft.Length < count)
                (noteLeft, noteRight) = (new float[count * 2], new float[count * 2]);
            var oneSide = noteLeft.AsSpan(0, count);
            var otherSide = noteRight.AsSpan(0, count);
            oneSide.Clear();
            otherSide.Clear();
            for (int layer = 0; layer < part.Instrument.Layers.Count; layer++)
            {
                // The seed depends only on the note and the layer, so both stretches give a note
                // cut by a border the same one.
                var played = new PlayedNote(NoteNames.Frequency(note.Pitch), note.Length, note.Strength, 0.01f, (uint)((i * 7919) + layer));
                voice.Play(part.Instrument.Layers[layer], played, oneSide, otherSide);
            }

            Mix(part, start, from, to, oneSide, otherSide, stage);
            if (isHeardAgain)
                Mix(part, start - whole, from, to, oneSide, otherSide, stage);
        }
    }

    private static void Mix(MusicPart part, int start, int from, int to, ReadOnlySpan<float> oneSide, ReadOnlySpan<float> otherSide, Stage stage)
    {
        // Cuts the note down to the stretch. The start may be negative for a note that comes
        // around: from -100 with 300 samples, the first 100 are skipped and 200 land at 0.
        int first = int.Max(from, start);
        int count = int.Min(to, start + oneSide.Length) - first;
        if (count <= 0)
            return;
        oneSide = oneSide.Slice(first - start, count);
        otherSide = otherSide.Slice(first - start, count);
        float gain = SoundFormat.Gain(part.Gain);
        // The squares of both gains add up to 2 at any place, so the power stays even: 1 and 1 in
        // the middle, about 0.71 and 1.22 at 0.5. Pan must stay within -1 and 1, or a root has no
        // value.
        SampleMixer.Add(oneSide, stage.Left.AsSpan(first), gain * MathF.Sqrt(1f - part.Pan));
        SampleMixer.Add(otherSide, stage.Right.AsSpan(first), gain * MathF.Sqrt(1f + part.Pan));
        SampleMixer.Add(oneSide, stage.Room.AsSpan(first), gain * part.Room * 0.5f);
        SampleMixer.Add(otherSide, stage.Room.AsSpan(first), gain * part.Room * 0.5f);
        if (stage.Echo.Length == 0 || part.Echo == 0f)
            return;
        SampleMixer.Add(oneSide, stage.Echo.AsSpan(first), gain * part.Echo * 0.5f);
        SampleMixer.Add(otherSide, stage.Echo.AsSpan(first), gain * part.Echo * 0.5f);
    }

    /// <summary>Echoes that jump from side to side.</summary>
    private static void AddEcho(MusicScore score, Stage stage)
    {
        float[] send = stage.Echo;
        int back = int.Clamp(SoundFormat.Samples(score.EchoSeconds), 1, send.Length / 2);
        // The line holds two echo times and the place marks its oldest sample. A sound is heard
        // after one echo time on the left and after two on the right, where it also goes back into
        // the line, duller and scaled by the feedback.
        var line = new float[back * 2];
        int place = 0;
        float duller = 0f;
        // A loop starts some echoes early, so that those of its end are there from the first bar on.
        int early = score.Loops ? int.Min(send.Length, back * 10) : 0;
        // Below zero the line is only filled, from the end of the piece, and nothing is written
        // out. An echo time of 0.5 seconds gives a lead of 5 seconds, or the whole piece if that
        // is shorter.
        for (int n = -early; n < send.Length; n++)
        {
            float far = line[place];                        // two echoes ago
            float near = line[(place + back) % line.Length];
            duller += (far - duller) * 0.5f;
            line[place] = send[n < 0 ? n + send.Length : n] + (duller * score.EchoFeedback);
            if (++place == line.Length)
                place = 0;
            if (n < 0)
                continue;
            stage.Left[n] += near;
            stage.Right[n] += far * 0.8f;
            stage.Room[n] += near * 0.2f;
        }
    }

    /// <summary>A room forgets what was long ago. So each quarter of the piece gets one of its own, which hears the seconds before it first.</summary>
    private static void AddRoom(MusicScore score, Stage stage)
    {
        float[] send = stage.Room;
        const int Rooms = 4;
        // A fifth more than the time to fall by 60 dB, which makes 72 dB: 2 seconds of room need
        // 2.4 seconds heard beforehand.
        int memory = int.Min(send.Length, SoundFormat.Samples(score.RoomSeconds * 1.2f));
        Parallel.For(0, Rooms, HalfTheCores, i =>
        {
            // Each quarter ends where the next begins, even if the length does not divide by four:
            // 10 samples split into 2, 3, 2 and 3. The product is a long so that it cannot
            // overflow.
            int from = (int)((long)send.Length * i / Rooms);
            int count = (int)((long)send.Length * (i + 1) / Rooms) - from;
            var reverb = new Reverb();
            reverb.Set(score.RoomSeconds, score.RoomBright);
            var unheard = new float[memory];
            if (from - memory >= 0)
            {
                reverb.Run(send.AsSpan(from - memory, memory), unheard, []);
            }
            else
            {
                // Too little comes before this quarter. A loop fetches the missing samples from
                // its end first, then those from the beginning, so the room hears them in the
                // order of time.
                if (score.Loops)
                    reverb.Run(send.AsSpan(send.Length + from - memory), unheard, []);
                reverb.Run(send.AsSpan(0, from), unheard, []);
            }
            reverb.Run(send.AsSpan(from, count), stage.Left.AsSpan(from, count), stage.Right.AsSpan(from, count));
        });
    }

    private static void RemoveRumble(Span<float> side, bool loops)
    {
        var filter = new StateFilter();
        filter.Set(30f, 0.7f);
        // Settles the filter on the last half second of a loop, so that its state fits the first
        // sample. It runs on a copy, because the end itself is filtered later.
        if (loops)
            filter.Run(side[^int.Min(side.Length, SoundFormat.Rate / 2)..].ToArray(), FilterKind.High);
        filter.Run(side, FilterKind.High);
    }

    private static void FadeEnds(MusicScore score, float[] left, float[] right)
    {
        int fadeIn = SoundFormat.Samples(score.FadeIn);
        int fadeOut = SoundFormat.Samples(score.FadeOut);
        for (int i = 0; i < left.Length; i++)
        {
            // The added ones avoid a division by zero when a fade is 0. The very last sample
            // always becomes 0; the next line rounds the slope, so a quarter of the way gives
            // about 0.16.
            float way = MathF.Min(1f, MathF.Min((i + 1f) / (fadeIn + 1f), (left.Length - 1f - i) / (fadeOut + 1f)));
            way = way * way * (3f - (2f * way));
            left[i] *= way;
            right[i] *= way;
        }
    }
}
