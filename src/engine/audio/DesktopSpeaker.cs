/*
 * Plays effects and music through the framework's audio classes. Effects are uploaded once per
 * take and played through voices that return to a stack when stopped, so a later play of the same
 * take can reuse them. Music is streamed instead: each voice owns a short queue of slices that is
 * topped up whenever its volume is set. Update, meant for each frame, looks for the sound device
 * once an effect exists and then keeps it open.
 */
using Microsoft.Xna.Framework.Audio;

namespace Cindervale.Engine;

/// <summary>The player's loudspeakers.</summary>
internal sealed class DesktopSpeaker : ISpeaker
{
    private readonly Dictionary<(RenderedSound, int Take), SoundEffect> effects = [];
    /// <summary>
    /// Keyed like the effects, because an instance is bound to the take it was created from.
    /// </summary>
    private readonly Dictionary<(RenderedSound, int Take), Stack<EffectVoice>> idle = [];
    private bool hasLookedForDevice;

    private SoundDevice? device;

    public bool NeedsSamples => true;

    /// <summary>The framework opens the device for the first effect.</summary>
    public void Update()
    {
        // The flag limits this to one search: if nothing is found, device stays null and no later
        // frame tries again.
        if (device == null && effects.Count > 0 && !hasLookedForDevice)
            (device, hasLookedForDevice) = (SoundDevice.Find(), true);
        device?.KeepOpen();
    }

    public IVoice Play(Sound sound, int take, bool loops, in Loudspeaking how)
    {
        var samples = sound.Samples!;
        if (!idle.TryGetValue((samples, take), out var waiting))
            idle.Add((samples, take), waiting = new Stack<EffectVoice>());
        if (!waiting.TryPop(out var voice))
            voice = new EffectVoice(EffectOf(samples, take).CreateInstance(), waiting);
        voice.Begin(loops, how);
        return voice;
    }

    public IVoice Play(MusicPiece piece, RenderedSound? samples, float volume) => new StreamVoice(samples!, piece.Loops, volume);

    private SoundEffect EffectOf(RenderedSound samples, int take)
    {
        // The effect is built before Add runs, so if its constructor throws nothing is stored and
        // the next play tries again.
        if (!effects.TryGetValue((samples, take), out var effect))
            effects.Add((samples, take), effect = new SoundEffect(samples.Takes[take], SoundFormat.Rate, (AudioChannels)samples.Channels));
        return effect;
    }

    private sealed class EffectVoice(SoundEffectInstance instance, Stack<EffectVoice> idle) : IVoice
    {
        private Loudspeaking now;

        /// <summary>
        /// A paused instance counts as playing, as IVoice demands.
        /// </summary>
        public bool IsPlaying => instance.State != SoundState.Stopped;

        public void Begin(bool loops, in Loudspeaking how)
        {
            // The default has pitch 0, outside the permitted 0.5 to 2, so the Set below can't
            // mistake the new values for those already applied.
            now = default;
            instance.IsLooped = loops;
            Set(how);
            instance.Play();
        }

        public void Set(in Loudspeaking how)
        {
            if (how == now)
                return;
            now = how;
            instance.Volume = how.Volume;
            // Speed 2 gives 1, speed 1 gives 0 and speed 0.5 gives -1.
            instance.Pitch = MathF.Log2(how.Pitch); // in octaves
            instance.Pan = how.Pan;
        }

        public void Pause(bool paused)
        {
            if (paused)
                instance.Pause();
            else
                instance.Resume();
        }

        /// <summary>
        /// Call it once per play: each call pushes the voice, and a second would let two sounds
        /// share one instance.
        /// </summary>
        public void Stop()
        {
            instance.Stop();
            idle.Push(this);
        }
    }

    /// <summary>Hands a long piece over in slices: the framework would keep a second copy of the whole.</summary>
    private sealed class StreamVoice : IVoice, IDisposable
    {
        private const int Slice = SoundFormat.Rate; // bytes: a quarter of a second in stereo
        private const int SlicesAhead = 6; // a frame may take that long before the music stumbles

        private readonly DynamicSoundEffectInstance instance;
        private readonly byte[] samples;
        private readonly byte[] slice = new byte[Slice];
        private readonly bool loops;
        private int at;

        public StreamVoice(RenderedSound piece, bool loops, float volume)
        {
            samples = piece.Takes[0];
            this.loops = loops;
            instance = new DynamicSoundEffectInstance(SoundFormat.Rate, (AudioChannels)piece.Channels) { Volume = volume };
            Fill();
            instance.Play();
        }

        /// <summary>
        /// In a loop the position never rests at the end, so this stays true; otherwise the queued
        /// slices still have to play out.
        /// </summary>
        public bool IsPlaying => at < samples.Length || instance.PendingBufferCount > 0;

        public void Set(in Loudspeaking how)
        {
            // Pitch and pan are ignored for music.
            instance.Volume = how.Volume;
            // The queue is refilled only here after the start, so Set must go on being called even
            // if the volume stays the same.
            Fill();
        }

        private void Fill()
        {
            while (instance.PendingBufferCount < SlicesAhead && at < samples.Length)
            {
                int count = 0;
                // A looping piece wraps within a slice: with 100 bytes to fill and 30 left, it
                // copies 30, returns to 0 and takes 70 from the beginning. Without a loop the last
                // slice is just shorter.
                while (count < Slice && at < samples.Length)
                {
                    int part = Math.Min(Slice - count, samples.Length - at);
                    samples.AsSpan(at, part).CopyTo(slice.AsSpan(count));
                    count += part;
                    at += part;
                    if (loops && at == samples.Length)
                        at = 0;
                }

                instance.SubmitBuffer(slice, 0, count);
            }
        }

        public void Pause(bool paused)
        {
            if (paused)
                instance.Pause();
            else
                instance.Resume();
        }

        public void Stop() => Dispose();

        public void Dispose() => instance.Dispose();
    }
}
