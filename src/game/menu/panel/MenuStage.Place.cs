/*
 * Builds the stage as one tree under place, with its own camera, figures, props, particles and a
 * fixed stock of pieces and stains that are shown and hidden instead of being made anew. Build
 * makes all but the walls and the act's thing, and has to run again when IsBuiltForHero turns
 * false. RoomIsReady is asked repeatedly and exchanges the walls when room has changed, keeping
 * the old ones in view while pictures load. CopyThing makes a likeness of a dungeon object for an
 * act. Positions are relative to place, and 100 picture units make one unit here.
 */
namespace Cindervale;

// The place itself, and who may appear in it. It is built once for each hero; the room behind them is another one for each group of pages.
public sealed partial class MenuStage
{
    private const int MostPieces = 12, MostStains = 12;
    private static readonly Vector2 farAway = new(0f, 3000f);

    private SceneObject? place;
    private string heroFolder = "";
    private StageRoom room = StageRoom.Keep;
    private StageRoom? roomOfWalls; // what the walls show, or will show as soon as they are painted
    /// <summary>
    /// walls are in view; newWalls are hidden and wait for their pictures, and are null when no
    /// exchange is under way.
    /// </summary>
    private SceneObject? walls, newWalls;
    private float waitedForWalls;
    private StageFigure hero = null!, friend = null!, smith = null!, kitten = null!, toad = null!;
    private SharedParticles particles = null!;
    private ParticleSystem soot = null!;
    private Slash slash = null!;
    private SceneObject shield = null!, shot = null!, chest = null!, lid = null!, anvil = null!, wheel = null!, coat = null!;
    private SceneObject? thing;
    /// <summary>
    /// One for each weapon, in the same order.
    /// </summary>
    private readonly List<Sprite> slots = [];
    private readonly List<Piece> pieces = [];
    private readonly List<Sprite> stains = [];

    /// <summary>
    /// Without a player, a creature or a body the cat stands in.
    /// </summary>
    private static string FolderOfHero => canvasMenu.CurrentPlayer?.creature?.body?.profile.figure.folder ?? "hero/cat_beast";
    /// <summary>
    /// False before the first Build, after the stage was destroyed, and when the player's hero has
    /// another folder.
    /// </summary>
    private bool IsBuiltForHero => place.Exists() && heroFolder == FolderOfHero;

    private void Build()
    {
        (heroFolder, roomOfWalls, walls, newWalls) = (FolderOfHero, null, null, null);
        // The old walls lie under the old place and go with it, so their fields were simply
        // emptied. An empty roomOfWalls makes RoomIsReady build new ones. The camera hangs there
        // too, so its target is freed while it can still be reached.
        camera?.Target?.Free();
        place?.Destroy();
        place = new SceneObject("Stage of the menu") { Position = farAway };
        camera = new SceneObject("eye", place).Add(new Camera { Background = Color.Hex("#10202a"), LayerMask = ~(uint)Layer.UI_Bitmask, Order = -5 });
        AddTorch(-3.3f);
        AddTorch(3.9f);
        particles = new SceneObject("particles", place)
            .Add(new SharedParticles { Front = SortingLayers.WorldEffects, Behind = SortingLayers.GibsBehind, AreUnscaled = true });
        soot = new SceneObject("soot", place) { LocalPosition = new Vector2(0f, 2f) }
            .Add(new ParticleSystem
            {
                Recipe = ParticleRecipe.Get("soot_Generic"),
                ShapeSize = new Vector2(10f, 5f),
                SortingLayer = SortingLayers.WorldEffects,
                IsUnscaled = true,
            });
        hero = AddFigure(heroFolder, glow: 0.3f, OnMoment);
        // Hung on the hero's puppet, so the arc goes wherever he walks or leaps.
        slash = new SceneObject("arc", hero.puppet.Object) { LocalPosition = new Vector2(0.75f, 0.85f) }
            .Add(new Slash { Layer = SortingLayers.HeldItems, IsUnscaled = true });
        // The friend never looks like the hero: the goat gets the cat, everyone else the goat.
        friend = AddFigure(heroFolder == "hero/goat_lord" ? "hero/cat_beast" : "hero/goat_lord", glow: 0.3f);
        friend.puppet.Hold("weapon/katana_fire");
        smith = AddFigure("hero/blacksmith_vedevare", glow: 0.3f);
        smith.puppet.Hold("hero/blacksmith_vedevare/hammer");
        kitten = AddFigure("hero/kitten", glow: 0.15f);
        toad = AddFigure("enemy/kiln_toad", glow: 0.1f);
        BuildThings();
        BuildWheel();
        // Has to come after everything that may bring flames or particles, as it goes through what
        // exists by now. On unscaled time they burn on while the game's clock stands.
        var alive = new List<Flicker>();
        place.GetAllBelow(alive);
        foreach (var flame in alive)
            flame.IsUnscaled = true;
        var burning = new List<ParticleSystem>();
        place.GetAllBelow(burning);
        foreach (var embers in burning)
            embers.IsUnscaled = true;
    }

    /// <summary>Everything stays as it was until new walls are painted: nobody looks into the dark between two pages.</summary>
    private bool RoomIsReady()
    {
        const float Patience = 0.5f; // seconds
        // Also true if the room changes again while walls are waiting: those are thrown away and
        // the wait begins anew.
        if (roomOfWalls != room)
        {
            newWalls?.Destroy();
            (newWalls, roomOfWalls, waitedForWalls) = (BuildWalls(room), room, 0f);
            // Hidden before the pictures are asked for, which is why LoadPictures has to look at
            // inactive objects too.
            newWalls.Active = false;
            LoadPictures(newWalls);
        }
        if (newWalls == null)
            return true;
        waitedForWalls += Clock.UnscaledDelta;
        // Waits only if there are old walls to look at. The first walls are shown at once, and
        // later ones after half a second even if pictures are still missing.
        if (walls != null && Pictures.Progress < 1f && waitedForWalls < Patience)
            return false;
        walls?.Destroy();
        (walls, newWalls) = (newWalls, null);
        return walls.Active = true;
    }

    private static void LoadPictures(SceneObject things)
    {
        var sprites = new List<Sprite>();
        things.GetAllBelow(sprites, alsoInactive: true);
        foreach (var sprite in sprites)
        {
            if (sprite.Picture is { } picture)
                Pictures.Load(picture);
        }
    }

    private SceneObject BuildWalls(StageRoom room)
    {
        var (skin, all) = (room.Skin, new SceneObject("walls", place));
        string set = skin.tileSet;
        for (int x = -7; x < 7; x++) // with large letters the view is low and broad
        {
            // The remainder is 0 for exactly one of the four tiles in a column: at x = 0 the
            // lowest, at x = 1 the highest. So the rarer tile is scattered, yet the same each
            // time. The & gives 0 to 3 for negative x as well, where % would not.
            for (int y = 0; y < 4; y++)
                Hang((x * 7 + y * 3 & 3) == 0 ? $"tile/wall_{set}_b" : $"tile/wall_{set}_a", 2f * x, 2f + 2f * y, SortingLayers.Wall, 0, 0.75f);
            Hang("tile/skirting_" + set, 2f * x, 0.02f, SortingLayers.Wall, 1, 0.8f);
            Hang((x & 1) == 0 ? $"tile/block_{set}_a" : $"tile/block_{set}_b", 2f * x, 0f, SortingLayers.Block, 0, 0.8f);
            Hang(skin.lip, 2f * x, 0f, SortingLayers.Block, 20, 0.8f);
        }

        for (int i = 0; i < room.Things.Length; i++)
        {
            var (picture, x, y, size) = room.Things[i];
            // A thing later in the list is drawn over the earlier ones.
            Hang(picture, x, y, SortingLayers.BlockFade, 30 + i, 0.9f).LocalScale = new Vector2(size);
        }

        return all;

        // Hung under one parent, so that RoomIsReady can hide or destroy the walls as a whole.
        SceneObject Hang(string picture, float x, float y, SortingLayer layer, int order, float light)
        {
            var thing = Put(skin.GetPicture(picture), x, y, layer, order, light);
            thing.SetParent(all);
            return thing;
        }
    }

    private SceneObject Put(Picture picture, float x, float y, SortingLayer layer, int order, float light)
    {
        var thing = new SceneObject(picture.Name, place) { LocalPosition = new Vector2(x, y) };
        // Light darkens the picture evenly; 1 leaves its colours as they are.
        thing.Add(new Sprite { Picture = picture, SortingLayer = layer, SortingOrder = order, Tint = new Color(light, light, light) });
        return thing;
    }

    private void AddTorch(float x)
    {
        var torch = Put(Pictures.Get("prop/torch"), x, 1.7f, SortingLayers.RoomBack, 1, 1f);
        Flames.Add(torch, SortingLayers.RoomBack, 0);
        Lights.AddRoomLight(torch, new Vector2(0f, 0.4f), 3.4f, Color.Hex("#ff8a5a"), Color.Hex("#ff5418"), SortingLayers.BlockFade, 60);
    }

    private StageFigure AddFigure(string folder, float glow, Action<string>? onMoment = null)
    {
        var puppet = Puppet.Build(folder, place, SortingLayers.Creatures);
        Lights.AddGlow(puppet.Object, new Vector2(0f, 0.8f), 1.9f, Color.Hex("#ffb070").WithAlpha(glow), SortingLayers.Creatures, -20);
        // The shadow is a child of the stage, not of the puppet, so it is handed to the figure
        // instead of simply moving along.
        return new StageFigure(puppet, Put(Pictures.Get("fx/shadow"), 0f, -0.02f, SortingLayers.Block, 30, 1f), onMoment);
    }

    private void BuildThings()
    {
        shield = Put(Pictures.Get("weapon/shield_golden"), 0f, 0.64f, SortingLayers.WorldEffects, -1, 1f);
        shot = Put(Pictures.Get("shot/fireball"), 0f, ShotHeight, SortingLayers.Projectiles, 2, 1f);
        shot.LocalAngle = 180f;
        Lights.AddGlow(shot, Vector2.Zero, 1.3f, Color.Hex("#ff7a3a").WithAlpha(0.75f), SortingLayers.Projectiles, 1);

        // The same place as ChestPlace, from which the treasure flies; change both together.
        chest = Put(Pictures.Get("prop/chest_body"), 1.1f, 0f, SortingLayers.RoomFront, 1, 1f);
        var body = chest.Get<Sprite>()!.Picture!;
        // Raised or lowered until the picture's ground socket lies on the floor: a socket at -20
        // lifts the chest by 0.2. Without the socket it stays at 0.
        chest.LocalPosition = new Vector2(1.1f, -(body.Socket("at-ground")?.Y ?? 0f) / 100f);
        // A child of the chest, placed at its lid socket; GoOn turns it about this point.
        lid = chest.AddPicture("prop/chest_lid", (body.Socket("at-lid") ?? default) / 100f, SortingLayers.RoomFront, 2).Object;

        anvil = Put(Pictures.Get("prop/anvil"), AnvilPlace, 0f, SortingLayers.RoomFront, 1, 1f);

        coat = new SceneObject("last coat", place) { LocalPosition = new Vector2(0.35f, 2f) };
        Lights.AddGlow(coat, Vector2.Zero, 5f, Color.Hex("#ff9a5a").WithAlpha(0.4f), SortingLayers.WorldEffects, 90);

        // A second Build would otherwise leave sprites of the destroyed stage in front of the new
        // ones.
        pieces.Clear();
        stains.Clear();
        // They start out visible, so SetTheScene has to hide them before the stage is looked at.
        // Throw gives them their real picture.
        for (int i = 0; i < MostPieces; i++)
            pieces.Add(new Piece(Put(Pictures.Get("pickup/coin"), 0f, 0f, SortingLayers.GibsBehind, i, 1f).Get<Sprite>()!));
        // Six pictures serve twelve stains: number 6 begins again with "a".
        for (int i = 0; i < MostStains; i++)
            stains.Add(Put(Pictures.Get("decal/blood_splat_" + (char)('a' + i % 6)), 0f, 0f, SortingLayers.BlockFade, 45 + i, 0.7f).Get<Sprite>()!);
    }

    /// <summary>Only its looks: nothing of what it does in a room.</summary>
    /// <returns>Null if there is nothing to see, or so much that it would hide the hero.</returns>
    private SceneObject? CopyThing(DungeonRoomObjectID id)
    {
        const float Widest = 5f;
        if (db.GetDungeonRoomObject(id)?.Object is not { } template)
            return null;
        var copy = new SceneObject("thing", place);
        var box = default(Box?);
        var sprites = new List<Sprite>();
        template.GetAllBelow(sprites);
        foreach (var sprite in sprites)
        {
            if (sprite.Picture == null || IsHidden(sprite.Object))
                continue;
            var part = new SceneObject("part", copy);
            // Place, angle and scale are taken as they finally appear, because the copy is flat
            // and has none of the parents between sprite and template.
            part.SetLocalPlacement(template.ToLocal(sprite.Object.Position), sprite.Object.Angle, sprite.Object.WorldScale);
            var look = part.Add(new Sprite
            {
                Picture = sprite.Picture,
                SortingLayer = sprite.SortingLayer,
                SortingOrder = sprite.SortingOrder,
                Tint = sprite.Tint,
                FlipX = sprite.FlipX,
                Blend = sprite.Blend,
            });
            if (!sprite.Picture.Name.StartsWith("fx/", StringComparison.Ordinal)) // glows and shadows reach into the floor
                box = box?.With(look.WorldBounds) ?? look.WorldBounds;
        }

        // Fails when nothing was measured, as with effects alone, and from a width of 5 on. The
        // half-made copy has to go then, since it already hangs on the stage.
        if (box is not { Width: < Widest } size)
        {
            copy.Destroy();
            return null;
        }

        const float MiddleOfCell = 1f, Sunk = 0.3f;
        // How far it reaches below its own origin; the copy still lies at the stage's origin here,
        // so the two heights can be compared.
        float below = place!.Position.Y - size.Min.Y;
        // One that reaches 1.2 down stays at 1 and sinks in by 0.2; one that reaches 2 down is put
        // at 2, so that its lowest point touches the floor.
        copy.LocalPosition = new Vector2(ThingPlace, below > MiddleOfCell + Sunk ? below : MiddleOfCell); // what hangs down is hung higher
        // These cases replace the place just set.
        if (id == DungeonRoomObjectID.Trap_Pinwheel)
            copy.LocalPosition = new Vector2(ThingPlace, 0f);
        else if (TrapStruct.IsTrap(id) && !id.IsElementalSpinner())
            HangOnBlock(copy);
        return copy;

        bool IsHidden(SceneObject part)
        {
            // A sprite may be active under a parent that is not. The walk ends below the template,
            // whose own state does not count.
            for (var above = part; above != null && above != template; above = above.Parent)
            {
                if (!above.Active)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Towards the hero. It was drawn on a wall to its left.</summary>
    private void HangOnBlock(SceneObject trap)
    {
        const float Face = 1.9f;
        (trap.LocalPosition, trap.LocalScale) = (new Vector2(Face, 1f), new Vector2(-1f, 1f));
        // Takes the tile set of the room now chosen. As a child of the trap the block vanishes
        // with it when the next act begins.
        var block = Put(room.Skin.GetPicture($"tile/block_{room.Skin.tileSet}_a"), Face, 2f, SortingLayers.Block, 1, 0.8f);
        block.SetParent(trap);
    }

    /// <summary>An arch over the hero, from the left to the right.</summary>
    private void BuildWheel()
    {
        const float Radius = 1.75f, SizeOfSlot = 1.25f, PartOfSlot = 0.6f, AngleOfWeapons = 35f; // they are drawn lying
        wheel = new SceneObject("wheel", place) { LocalPosition = new Vector2(0f, 1.2f) };
        slots.Clear();
        for (int i = 0; i < weapons.Length; i++)
        {
            // Spreads the slots evenly over half a circle: five weapons stand at 180, 135, 90, 45
            // and 0 degrees, the first on the left.
            var spot = new SceneObject("spot", wheel) { LocalPosition = Turn.Direction(180f - 180f / (weapons.Length - 1) * i) * Radius };
            var slot = spot.AddPicture("ui/wheel_slot", Vector2.Zero, SortingLayers.WorldEffects, 60 + 2 * i);
            SetInMiddle(slot, SizeOfSlot, angle: 0f);
            // Drawn one step above its own slot and one below the next slot.
            SetInMiddle(spot.AddPicture(weapons[i], Vector2.Zero, SortingLayers.WorldEffects, 61 + 2 * i), PartOfSlot * SizeOfSlot, AngleOfWeapons);
            slots.Add(slot);
        }
    }

    /// <summary>Its middle, not its handle, comes to lie on its parent.</summary>
    private static void SetInMiddle(Sprite thing, float width, float angle)
    {
        var frame = thing.Picture!.Frame;
        // The longer side gets the wanted width: a picture of 50 by 200 and a width of 1.25 give a
        // scale of 0.625.
        float size = width * 100f / MathF.Max(frame.Width, frame.Height);
        // Scale and turn work about the picture's origin, so the way back from its centre has to
        // be scaled and turned alike. Without the turn the slanted weapons would lie beside their
        // slots.
        thing.Object.SetLocalPlacement(
            Vector2.Transform(-frame.Centre / 100f * size, Matrix3x2.CreateRotation(angle * MathF.PI / 180f)), angle, new Vector2(size));
    }
}
