namespace Cindervale;

/// <summary>The lady of the keep does not talk to an empty hall.</summary>
public sealed class Trigger_LadyCindervale : Trigger
{
    public VoiceBox voiceBox = null!;

    public static void AddTo(CreatureBody lady) =>
        new SceneObject("SpeechArea", lady.centerPoint).Add(new Trigger_LadyCindervale { voiceBox = lady.voiceBox!, size = new Vector2(9f, 5f) });

    public override void Frame()
    {
        if (voiceBox.speechBubble is { } bubble && PlayerInside == null)
            bubble.FadeOut();
    }
}
