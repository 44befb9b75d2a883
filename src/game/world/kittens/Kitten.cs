/*
 * Builds a kitten's appearance once, then keeps its face and ornament moving. Dress attaches the
 * eyes, gives default fur and a face, and lets ApplyStyle put blessing, fur, eye colour and hat on
 * top, so later steps win over earlier ones. SetFace turns the face name and the iris into three
 * cached eye pictures, and Frame, through Blink, only swaps between those. Whoever changes the
 * iris must therefore call SetFace afterwards. KittenEyes supplies the recolourings by ID or by
 * colour.
 */
namespace Cindervale;

/// <summary>
/// What makes one kitten differ from another: its fur, eyes and hat, and the look that its blessing gives it. Its body has it from the start.
/// </summary>
public sealed partial class Kitten : CinderBehaviour
{
    /// <summary>
    /// Eyes lie lowest, the style's ornament above them and the hat on top, so a kitten can wear
    /// ornament and hat together.
    /// </summary>
    private const int AboveHead = 2, UnderHat = 4, Hat = 6; // orders of what hangs on the head
    private const float BlinkDuration = 0.09f; // seconds
    private const float FlickerPause = 0.8f, FlickerDuration = 0.06f;
    private const float DriftDuration = 2.4f;
    private const float GlowRadius = 0.6f; // units
    private const float NoticesHeroes = 4f; // units

    public CreatureBody creatureBody = null!;
    public Puppet puppet = null!;
    public Sprite eyeRenderer = null!;
    private Sprite? currentKittenHat;
    private Sprite? ornament;
    /// <summary>
    /// Stays null for a kitten without a blessing; then there is no glow, drift, flicker or
    /// floating.
    /// </summary>
    private KittenStyleContainer? style;
    /// <summary>
    /// Null leaves the eyes in the colour in which they were drawn.
    /// </summary>
    private Recolouring? iris;
    private string face = "round";
    /// <summary>
    /// Fetched by SetFace with the iris of that moment; a later change of iris does not reach them
    /// by itself.
    /// </summary>
    private Picture? open, closed, dozing;
    private readonly Timer blink = new();
    private bool isBlinking;

    private CreatureStruct Record => creatureBody.CreatureStruct;

    /// <summary>Before anybody has counted the pictures of the body.</summary>
    public static Kitten Dress(CreatureBody body, Puppet puppet, CreatureStruct record)
    {
        var kitten = new Kitten
        {
            creatureBody = body,
            puppet = puppet,
            eyeRenderer = puppet.Attach(PuppetPart.Head, "hero/kitten/eyes_round", above: AboveHead),
        };
        // A base that has to come first: when nothing in ApplyStyle picks a fur, this one remains,
        // which is why a forced DefaultOrange needs no branch there.
        kitten.ApplyFurColor(KittenFur.Get(KittenFurColorID.DefaultOrange));
        // A style applied afterwards puts its own eyes in place of these.
        kitten.SetFace(record.throatMode == ThroatMode.KittenDistressedLocked ? "wide" : "round");
        kitten.ApplyStyle(
            cheats.forceKittenStyle.Decides(out var forced) ? forced : record.kittenStyle, record.backerKittenNumber, record.forceKittenFurColorID);
        return puppet.Object.Add(kitten);
    }

    #region Its looks

    /// <param name="kittenStyle">Of its blessing.</param>
    /// <param name="backerKittenNumber">0 for those who are none of the 99.</param>
    /// <param name="forcedFurColorID">DefaultOrange forces nothing.</param>
    private void ApplyStyle(KittenStyle kittenStyle, byte backerKittenNumber, KittenFurColorID forcedFurColorID)
    {
        // The blessing goes first, so that the fur, eyes and hat chosen below can replace parts of
        // its look.
        style = KittenStyleContainer.Get(kittenStyle);
        if (style != null)
            WearStyle(style);
        var backerKitten = BackerKitten.Get(backerKittenNumber);
        // First match wins: the cheat, then the fur of one of the 99, then the forced fur of the
        // record. If none applies, the fur of the style or of Dress stays.
        if (cheats.forceKittenFurColor.Decides(out var fur))
            ApplyFurColor(KittenFur.Get(fur));
        else if (backerKitten != null)
            ApplyFurColor(KittenFur.Get(backerKitten.furColorID));
        else if (forcedFurColorID != KittenFurColorID.DefaultOrange)
            ApplyFurColor(KittenFur.Get(forcedFurColorID));

        if (cheats.forceKittenEyeColor.Decides(out var eyes))
            ApplyEyeColor(eyes);
        else if (backerKitten != null)
            ApplyEyeColor(backerKitten.eyeColorID);

        // The Christmas hat is only for kittens that are neither among the 99 nor blessed, so it
        // never covers a style's ornament.
        if (cheats.forceKittenHat.Decides(out var hat))
            ApplyKittenHat(hat);
        else if (backerKitten != null)
            ApplyKittenHat(backerKitten.hatID);
        else if (style == null && game.CurrentHolidayIsChristmas)
            ApplyKittenHat(KittenHatID.ChristmasHat);
    }

    private void WearStyle(KittenStyleContainer newStyle)
    {
        // Fur before torso: ApplyFurColor also sets the torso picture and would wipe out the
        // style's own torso if it came second.
        ApplyFurColor(newStyle.fur);
        if (newStyle.torso != null)
            puppet[PuppetPart.Torso]!.Get<Sprite>()!.Picture = Pictures.Get(newStyle.torso);
        // The order is negative and sinks further with the torso's own number, to get behind the
        // whole kitten and not just behind its torso.
        if (newStyle.back != null)
            puppet.Attach(PuppetPart.Torso, newStyle.back, above: -(int)PuppetPart.Torso * 10 - 5);
        // Has to be set before SetFace at the end, which loads the eyes in this colour. A style
        // without one leaves the iris as it was.
        if (newStyle.iris != null)
            iris = KittenEyes.Of(newStyle.iris);
        ornament = puppet.Attach(PuppetPart.Head, newStyle.Ornament, above: UnderHat);
        puppet.Object.LocalPosition = new Vector2(0f, newStyle.verticalOffset);
        SetFace(newStyle.eyes);
    }

    public void ApplyFurColor(KittenFur fur)
    {
        foreach (var (part, name) in (ReadOnlySpan<(PuppetPart, string)>)[(PuppetPart.Head, "head"), (PuppetPart.Torso, "torso"), (PuppetPart.Tail, "tail")])
            puppet[part]!.Get<Sprite>()!.Picture = Pictures.Get(fur.GetPictureName(name), fur.recolouring);
    }

    public void ApplyEyeColor(KittenEyeColorID eyeColorID)
    {
        iris = KittenEyes.Get(eyeColorID);
        // Loads the same face again, since the cached eye pictures still carry the former colour.
        SetFace(face);
    }

    public void ApplyKittenHat(KittenHatID hatID)
    {
        if (hatID == KittenHatID.None)
            return;
        if (KittenHat.Get(hatID) is not { } hat)
        {
            Log.Error($"ERROR: Kitten.ApplyKittenHat: hatTemplate is null for KittenHatID {hatID}");
            return;
        }
        // A second hat is refused, not swapped: the first stays on and the error is logged.
        if (currentKittenHat != null)
        {
            Log.Error("ERROR: Kitten.ApplyKittenHat: Kitten already has a hat.");
            return;
        }

        currentKittenHat = puppet.Attach(PuppetPart.Head, "hat/" + hat.picture, "at-hat", Hat);
        // Attach takes only a picture name, so the recoloured picture is put in afterwards;
        // without colours it is the hat as drawn.
        currentKittenHat.Picture = Pictures.Get("hat/" + hat.picture, hat.colors);
    }

    /// <summary>While somebody else has power over it.</summary>
    public void ShowGlowyEyes(bool on) => SetFace(on ? "glow" : style?.eyes ?? "round");

    /// <param name="newFace">The end of the name of its eyes: round, wide, happy, sleepy, cross, glow.</param>
    public void SetFace(string newFace)
    {
        // Remembered for ApplyEyeColor, which reloads it, and for Blink, which lets only round and
        // wide eyes blink.
        face = newFace;
        (open, closed, dozing) = (Eyes(newFace), Eyes("happy"), Eyes("sleepy"));
        eyeRenderer.Picture = open;
    }

    private Picture Eyes(string look) => Pictures.Get("hero/kitten/eyes_" + look, iris);

    /// <summary>Light that is not part of the figure: it does not flash when that is hit.</summary>
    public void AddGlow()
    {
        if (style == null)
            return;
        var color = Color.Hex(style.glowColor);
        var middle = new Vector2(0f, creatureBody.profile.size.Y * 0.5f);
        Lights.AddGlow(puppet.Object, middle, GlowRadius * 1.6f, color.WithAlpha(0.5f), SortingLayers.Creatures, -100);
        new SceneObject("Glow", puppet.Object) { LocalPosition = middle }
            .Add(new ParticleSystem
            {
                Recipe = ParticleRecipe.Get("kittenStyleGlow"),
                Color = color,
                Rate = 3f,
                SortingLayer = SortingLayers.Creatures,
                SortingOrder = 200,
            });
    }

    #endregion

    #region Life

    public override void Frame()
    {
        // Nothing moves while the kitten is out of sight or the game's clock stands still.
        if (!eyeRenderer.IsVisible || Clock.Scale <= 0f)
            return;
        if (blink.IsDone)
            Blink();
        if (ornament == null || style == null)
            return;
        // Shifted by the kitten's net ID, so that kittens with different IDs need not float and
        // flicker in step.
        float time = Clock.Time + Record.netID.ushortValue;
        if (style.drift > 0f)
            ornament.Object.LocalPosition = new Vector2(0f, style.drift * MathF.Sin(MathF.Tau * time / DriftDuration));
        // Hidden for the first 0.06 s of each 0.8 s, then visible for the remaining 0.74 s.
        if (style.flickers)
            ornament.Enabled = time % FlickerPause > FlickerDuration;
        // Swings by 35% around the style's height: for 0.13 units, between about 0.085 and 0.176,
        // so it never touches the ground.
        if (style.verticalOffset > 0f)
            puppet.Object.LocalPosition = new Vector2(0f, style.verticalOffset * (1f + 0.35f * MathF.Sin(MathF.Tau * time / DriftDuration)));
    }

    /// <summary>Now and then. On its shelf it dozes as long as nobody comes near.</summary>
    private void Blink()
    {
        var chance = game.seedFactory_generic;
        // Each call flips between shut and open. Other faces keep this false, yet the timer below
        // is still renewed, so Blink is not called again every frame.
        isBlinking = !isBlinking && face is "round" or "wide";
        blink.SetNewDuration(isBlinking ? BlinkDuration : chance.GetRandomFloat(1.2f, 4.5f));
        if (face is not ("round" or "wide"))
            return;
        // A blink comes before dozing. The choice is made only when the timer runs out, so a
        // dozing kitten may take up to 4.5 s to notice a hero.
        eyeRenderer.Picture = isBlinking ? closed : Record.throatMode == ThroatMode.KittenHomeRoomSqueaks && !AHeroIsNear ? dozing : open;
    }

    private bool AHeroIsNear
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                // Players without a living body are passed over. Squares are compared, which saves
                // a root: 4 units become 16.
                if (player.creature is { body: { } body } && body.Exists()
                    && Vector2.DistanceSquared(body.Object.Position, creatureBody.Object.Position) < NoticesHeroes * NoticesHeroes)
                {
                    return true;
                }
            }

            return false;
        }
    }

    #endregion
}

/// <summary>The colours of kittens' eyes, by ID.</summary>
public static class KittenEyes
{
    private const string Drawn = "4aa8e8";

    /// <summary>
    /// The index is the eye colour's ID: 0 is as drawn, 1 to 21 are the colours in this order.
    /// Inserting one in the middle would recolour the eyes of the IDs after it.
    /// </summary>
    private static readonly Recolouring?[] colors =
    [
        null, .. Array.ConvertAll<string, Recolouring?>(
            [
                "9ad8ff", "1f9c8c", "5ff5d8", "4fae4a", "a8e04a", "86a33a", "ffe14a", "ffc145", "ff9b2f", "f07a28", "b8562a",
                "e0353a", "ff7a8a", "ff9ac0", "7a4fc0", "c79cff", "3f5bd8", "9fb0c4", "a8763a", "8a4634", "f4f7ee",
            ],
            static color => Of(color)),
    ];

    /// <summary>Null for those that are as drawn.</summary>
    public static Recolouring? Get(KittenEyeColorID id) => (int)id < colors.Length ? colors[(int)id] : null;

    /// <summary>
    /// Swaps the one drawn iris colour for the given one. The colour is part of the name, so
    /// different colours get different names.
    /// </summary>
    internal static Recolouring Of(string color) => new($"iris {color}", (Drawn, color));
}
