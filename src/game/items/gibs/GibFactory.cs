namespace Cindervale;

/// <summary>What the slain leave behind. Records go into the blob of the room, which files them all at once.</summary>
public static class GibFactory
{
    private const float ThrownByBlow = 9f; // units per second for each unit of impact
    private const float HighestFlight = 2f; // units above his middle: what is higher hangs there for long, and is taken for somebody
    private const float HighestFlightOfScraps = 4f; // of a bloat, up to the next rock: where they come down, they stun
    private const float ShareThatGoesOn = 0.5f; // of the speed that the rock above leaves no room for
    private const float SizeOfBrokenOff = 1.5f; // times as it sat on a common foe: one sees it fly from the other end of the room
    private const float SpinOfBrokenOff = 620f; // degrees a second
    private static readonly Vector2 brokenOff = new(5f, 7f); // units per second

    /// <summary>The body bursts into its parts, each from where it was.</summary>
    /// <param name="creature">Still stands.</param>
    /// <param name="fromPosition">Where the last blow came from: everything flies away from there.</param>
    /// <param name="extraForceY">Upwards.</param>
    /// <param name="blob">Takes the records.</param>
    /// <param name="triumph">How slowly.</param>
    public static void InstantiateCorpseGibs(Creature creature, Vector2 fromPosition, float extraForceY, NetworkedRoomStructBlob blob, Triumph triumph)
    {
        var body = creature.body!;
        bool isMachine = body.bloodType == BloodType.Mechanical;
        float way = MathF.Sign(body.Object.Position.X - fromPosition.X);
        var fall = GreatFall.IsOf(creature) ? new GreatFall() : null;
        var flight = fall == null ? LastFlight.Of(body, way) : null;
        if (fall == null && flight == null)
            game.particles.Play(isMachine ? "machineBursts" : "bodyBursts", body.CenterPointPosition);
        if (db.GetCorpseGibContainer(creature) is not { } container || body.puppet is not { } puppet)
            return;
        var weapon = WeaponRow.Get(creature.creatureStruct.localLastHitInfo.itemID);
        float throwX = way * ThrownByBlow * (weapon?.impact ?? 0f) * creature.lastBlow.weight;
        var burst = weapon == null || body.IsBloat ? Burst.plain : creature.lastBlow.burst ?? weapon.burst; // scraps of a bloat stun whom they hit
        float highest = body.IsBloat ? HighestFlightOfScraps : HighestFlight;
        float ceiling = Physics.LineCast(body.CenterPointPosition, body.CenterPointPosition.PlusY(highest), Layer.Block_Bitmask).First?.Point.Y
            ?? (body.IsBloat ? float.PositiveInfinity : body.CenterPointPosition.Y + highest);
        foreach (var profile in container.gibs)
        {
            bool isScrap = puppet[profile.bodyPart] == null || body.IsBloat;
            if (isScrap)
                LeaveBehind(profile, body.CenterPointPosition, angle: 0f, body.IsBloat ? profile.PictureOf(body.look) : profile.Picture, puppet[PuppetPart.Torso]);
            else if (puppet[profile.bodyPart] is { } joint)
                LeaveBehind(profile, joint.Position, joint.Angle, joint.Get<Sprite>()?.Picture ?? profile.Picture, joint);
        }

        foreach (var neck in puppet.Necks)
            LeaveBehind(container.gibs[0], neck.Head.Position, neck.Head.Angle, neck.Head.Get<Sprite>()!.Picture!, neck.Head);
        fall?.Begin(body, creature.Slayer is { body: { } slayer } && slayer.Exists() ? slayer.Object.Position.X : fromPosition.X); // a boomerang may have come back from behind

        void LeaveBehind(GibProfile profile, Vector2 position, float angle, Picture picture, SceneObject? joint)
        {
            var gib = container.CreateGib(profile, position, angle);
            gib.ShowPicture(picture, puppet.Object.LocalScale.Y * profile.size, profile.isMirrored);
            gib.Object.LocalScale = new Vector2(body.IsFacingWest ? -1f : 1f, 1f);
            var record = Record(gib, blob, body.CenterPointPosition);
            if (!isMachine && creature.Template is { } template && (template.isMainEnemy || template.figure != null) && template.creatureBodyID == body.profile.id)
                (record.victimTemplateID, record.birthingCreatureNetID) = (template.id, creature.NetID);
            if (creature.IsElite && profile.isHead)
                record.type = GibStructType.EliteHead;
            if (gib is Gib_BodyPart part)
                (part.bleeds, part.isOfHero) = (!isMachine, creature.BelongsToAPlayer);
            gib.OnValuesAreBeingAppliedFromGibStruct(record);
            if (record.IsEliteHead)
                gib.ShowPicture(picture, puppet.Object.LocalScale.Y * profile.size * Creature.EliteHeadScale, profile.isMirrored); // he falls as large as he stood
            gib.OnGibStart();
            gib.Fly(fromPosition, body.thisRigidbody.Velocity + new Vector2(throwX, 0f), body.Object.Position, extraForceY);
            burst.Throw(gib, body.CenterPointPosition, way);
            if (creature.IsAboutToBurst)
                (gib as Gib_BodyPart)?.FlyAtOnce();
            else
                (gib as Gib_BodyPart)?.TakeTime(triumph, body.CenterPointPosition, weapon?.StopOf(creature.lastBlow, isCritical: false) ?? 0f, isInLight: weapon?.itemID == InventoryItemID.Weapon_LightningOrb, flight);
            if (flight == null)
                PassBelow(ceiling, gib, way);
            if (joint != null)
                fall?.Take(gib, joint);
        }
    }

    /// <summary>What would only beat against the rock above it and drop, or hang over the fight, flies on along the floor.</summary>
    private static void PassBelow(float ceiling, Gib piece, float way)
    {
        if (piece.thisRigidbody is not { } rigidbody)
            return;
        float rise = MathF.Sqrt(2f * Physics.Gravity * MathF.Max(0f, ceiling - piece.thisCollider.Bounds.Max.Y)), tooMuch = rigidbody.Velocity.Y - rise;
        if (tooMuch > 0f)
            rigidbody.Velocity += new Vector2(way * tooMuch * ShareThatGoesOn, -tooMuch);
    }

    /// <summary>A piece of somebody who still stands flies off him, over his head. It has no record: whoever comes back doesn't miss it.</summary>
    /// <param name="body">Whose it was.</param>
    /// <param name="joint">Where it hung.</param>
    /// <param name="picture">What it looks like.</param>
    /// <param name="fromX">Where the blow came from.</param>
    public static void BreakOff(CreatureBody body, SceneObject joint, Picture picture, float fromX)
    {
        // The first one is a head, whose eyes would go out.
        if (!app.options.blood.IsEnabled || db.GetCorpseGibContainer(body.creature) is not { gibs: [_, var profile, ..] } container
            || container.CreateGib(profile, joint.Position, joint.Angle) is not Gib_BodyPart gib)
        {
            return;
        }

        float away = MathF.Sign(body.Object.Position.X - fromX);
        gib.ShowPicture(picture, joint.WorldScale.Y * (body.IsGreat ? 1f : SizeOfBrokenOff));
        gib.Object.LocalScale = new Vector2(body.IsFacingWest ? -1f : 1f, 1f);
        gib.spriteRenderer.SortingOrder = game.NextGibOrderNumber;
        gib.bleeds = false;
        gib.OnGibStart();
        gib.thisRigidbody!.Velocity = brokenOff with { X = brokenOff.X * away };
        gib.thisRigidbody.Spin = -away * SpinOfBrokenOff;
    }

    public static void CreateTreasure(GibTreasureID treasureID, Vector2 position, Vector2 fromPosition, NetworkedRoomStructBlob blob, Triumph? triumph = null)
    {
        var profile = treasureID == GibTreasureID.Random ? db.RandomTreasureGibTemplate : db.GetGibTemplateByID((GibID)treasureID);
        if (profile == null)
            return;
        var gib = db.gibContainer_treasure.CreateGib(profile, position);
        Record(gib, blob, position);
        gib.OnGibStart();
        gib.Fly(fromPosition, Vector2.Zero, position, extraYForce: 0f);
        if (triumph != null)
            (gib as Gib_Treasure)?.TakeTime(triumph);
    }

    public static void CreateSmallHeart(Creature from, Vector2 fromPosition, NetworkedRoomStructBlob blob) =>
        Drop(GibID.SmallHeart, from, fromPosition, Vector2.Zero, blob);

    /// <summary>A key or whatever else its record says that it drops.</summary>
    public static void CreateDeathGib(GibID gibID, Creature from, Vector2 fromPosition, NetworkedRoomStructBlob blob)
    {
        if (gibID.IsImportant() && device.isOnline)
        {
            ShowWhatServerMade(gibID, from);
            return;
        }

        Drop(gibID, from, fromPosition, from.body!.thisRigidbody.Velocity, blob);
    }

    /// <summary>Mostly it says a moment later where it lies. Whom a scene slays has left it already.</summary>
    private static void ShowWhatServerMade(GibID gibID, Creature from)
    {
        foreach (var gib in game.currentGameStruct.netIDDatabase.gibStructs.Values)
        {
            if (gib.id != gibID || gib.birthingCreatureNetID != from.NetID || gib.IsBeingHeld || gib.gib.Exists())
                continue;
            gib.position = from.body!.CenterPointPosition;
            gib.InstantiateGib();
            return;
        }
    }

    /// <summary>It flies to one player's creature.</summary>
    public static void CreateSoul(Vector2 position, NetID targetCreatureNetID, NetworkedRoomStructBlob blob)
    {
        var gib = db.gibContainer_treasure.CreateGib(db.GetGibTemplateByID(GibID.Soul)!, position);
        ((GibStruct_Soul)Record(gib, blob, null)).targetCreatureNetID = targetCreatureNetID;
        gib.OnGibStart();
    }

    /// <summary>A splinter. Without a blob nobody will miss it: it has no record.</summary>
    /// <param name="gibID">Which one.</param>
    /// <param name="position">Where it begins.</param>
    /// <param name="angle">Degrees.</param>
    /// <param name="fromPosition">It flies away from there.</param>
    /// <param name="velocity">Of what it was a part of.</param>
    /// <param name="spin">Degrees a second.</param>
    /// <param name="blob">Takes its record, if it shall still lie there when somebody comes back.</param>
    public static void CreateDebris(
        GibID gibID, Vector2 position, float angle, Vector2 fromPosition, Vector2 velocity, float spin, NetworkedRoomStructBlob? blob = null)
    {
        if (db.GetGibTemplateByID(gibID) is not { } profile)
            return;
        if (blob == null)
            game.dungeonRoom.MakeRoomForSplinter(gibID);
        var gib = db.GetGibContainer(gibID)!.CreateGib(profile, position, angle);
        if (blob != null)
            Record(gib, blob, null);
        else
            gib.spriteRenderer.SortingOrder = game.NextGibOrderNumber;
        gib.OnGibStart();
        gib.Fly(fromPosition, velocity, position, extraYForce: 0f);
        gib.thisRigidbody!.Spin += spin;
    }

    private static void Drop(GibID gibID, Creature from, Vector2 fromPosition, Vector2 velocity, NetworkedRoomStructBlob blob)
    {
        if (db.GetGibTemplateByID(gibID) is not { } profile)
            return;
        var centre = from.body!.CenterPointPosition;
        var gib = db.GetGibContainer(gibID)!.CreateGib(profile, centre);
        var record = Record(gib, blob, centre);
        if (record.isImportant)
            record.birthingCreatureNetID = from.NetID; // before it appears: whoever watches over keys must know that this one has not been lost
        gib.OnGibStart();
        gib.Fly(fromPosition, velocity, from.body.Object.Position, extraYForce: 0f);
    }

    private static GibStruct Record(Gib gib, NetworkedRoomStructBlob blob, Vector2? centre)
    {
        gib.spriteRenderer.SortingOrder = game.NextGibOrderNumber;
        var record = gib.CreateNewGibStruct(centre);
        blob.gibStructs.Add(record);
        return record;
    }
}
