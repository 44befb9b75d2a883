namespace Cindervale;

// One of the great has a mouth, whatever he wears on his head: one sees it as long as he roars or laughs.
public sealed partial class BodyMotion
{
    private const float BelowMouth = 0.06f; // units: that of others only drinks
    private const float MouthOpensAfter = 0.05f, MouthOpensIn = 0.07f, MouthIsOpenFor = 0.5f, MouthShutsIn = 0.1f; // seconds

    private Sprite? maw;

    internal void AddMaw()
    {
        if (maw != null)
            return;
        var picture = Pictures.Get("enemy/elite/maw");
        Pictures.Load(picture);
        maw = creatureBody.drinkingPotionMouthPoint.AddChild("Maw", 0f, -BelowMouth).Add(new Sprite { Picture = picture, SortingLayer = SortingLayers.Creatures, SortingOrder = 98, Enabled = false });
    }

    /// <summary>Each in his own way.</summary>
    private void Roar(float loudness)
    {
        var row = creatureBody.creature.CurrentWeapon?.row;
        roar.Play(Motion.Get(row?.roar ?? "roars"));
        db.greatOneRoarsSound.PlaySofter(loudness, row?.pitchOfRoar ?? 1f);
    }

    /// <summary>What it takes along belongs to his trade, or to his magic.</summary>
    private void ShowRoar() => game.particles.Play(creatureBody.creature.CurrentWeapon switch
    {
        GrenadeWeapon or Flail => "roarOfStones",
        { ElementID: ElementID.Lightning } => "roarOfThunder",
        { ElementID: ElementID.Fire } => "roarOfFlames",
        { ElementID: ElementID.Poison } => "roarOfPoison",
        { ElementID: ElementID.Arcane } => "roarOfCrystal",
        Bow => "roarOfArrows",
        _ => "roarOfBlades",
    }, creatureBody.CenterPointPosition);

    private void OpenMouth()
    {
        if (maw == null)
            return;
        float since = Clock.Time - roaredAt - MouthOpensAfter;
        float open = roar.IsPlaying ? Math.Clamp(MathF.Min(since / MouthOpensIn, (MouthIsOpenFor - since) / MouthShutsIn), 0f, 1f) : MathF.Max(IsWideOpen ? (1f - knelt) * windUp!.At("mouth", woundUp, rest: 0f) : MathF.Max(MathF.Max(player.At("mouth", rest: 0f), towers * onGuard), ShareOfGuard * (guard?.At("mouth", guardTime, rest: 0f) ?? 0f)), ShareOfEntrance * (entrance?.At("mouth", entranceTime, rest: 0f) ?? 0f));
        maw.Enabled = open > 0f;
        if (open > 0f)
            maw.Object.LocalScale = new Vector2(0.6f + 0.4f * open, open);
    }
}
