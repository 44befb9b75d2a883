namespace Cindervale;

/// <summary>What the slain leave behind. Records go into the blob of the room, which files them all at once.</summary>
public static class GibFactory
{
    /// <summary>The body bursts into its parts, each from where it was.</summary>
    /// <param name="creature">Still stands.</param>
    /// <param name="fromPosition">Where the last blow came from: everything flies away from there.</param>
    /// <param name="extraForceY">Upwards.</param>
    /// <param name="blob">Takes the records.</param>
    public static void InstantiateCorpseGibs(Creature creature, Vector2 fromPosition, float extraForceY, NetworkedRoomStructBlob blob)
    {
        var body = creature.body!;
        bool isMachine = body.bloodType == BloodType.Mechanical;
        game.particles.Play(isMachine ? "machineBursts" : "bodyBursts", body.CenterPointPosition);
        if (db.GetGibContainerTemplate(creature) is not { } container || body.puppet is not { } puppet)
            return;
        var figure = CreatureFigure.Of(creature.creatureStruct.creatureTemplateID, body.profile);
        foreach (var profile in container.gibs)
        {
            bool isScrap = puppet[profile.bodyPart] == null || body.IsBloat;
            if (isScrap)
                Burst(profile, body.CenterPointPosition, angle: 0f, profile.PictureOf(figure));
            else if (puppet[profile.bodyPart] is { } joint)
                Burst(profile, joint.Position, joint.Angle, joint.Get<Sprite>()?.Picture ?? profile.Picture);
        }

        foreach (var neck in puppet.Necks)
            Burst(container.gibs[0], neck.Head.Position, neck.Head.Angle, neck.Head.Get<Sprite>()!.Picture!);

        void Burst(GibProfile profile, Vector2 position, float angle, Picture picture)
        {
            var gib = container.CreateGib(profile, position, angle);
            gib.ShowPicture(picture, puppet.Object.LocalScale.Y * profile.size, profile.isMirrored);
            gib.Object.LocalScale = new Vector2(body.IsFacingWest ? -1f : 1f, 1f);
            var record = Record(gib, blob, body.CenterPointPosition);
            if (!isMachine && creature.Template is { } template && template.creatureBodyID == body.profile.id
                && (template.figure != null || template.isMainEnemy))
            {
                record.victimTemplateID = template.id;
            }

            if (creature.IsElite && profile.isHead)
                record.type = GibStructType.EliteHead;
            if (gib is Gib_BodyPart part)
                part.bleeds = !isMachine;
            gib.OnValuesAreBeingAppliedFromGibStruct(record);
            gib.OnGibStart();
            gib.Fly(fromPosition, body.thisRigidbody.Velocity, body.Object.Position, extraForceY);
        }
    }

    public static void CreateTreasure(GibTreasureID treasureID, Vector2 position, Vector2 fromPosition, NetworkedRoomStructBlob blob)
    {
        var profile = treasureID == GibTreasureID.Random ? db.RandomTreasureGibTemplate : db.GetGibTemplateByID((GibID)treasureID);
        if (profile == null)
            return;
        var gib = db.gibContainer_treasure.CreateGib(profile, position);
        Record(gib, blob, position);
        gib.OnGibStart();
        gib.Fly(fromPosition, Vector2.Zero, position, extraYForce: 0f);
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
