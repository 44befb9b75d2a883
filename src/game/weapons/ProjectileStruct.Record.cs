namespace Cindervale;

public partial class ProjectileStruct
{
    private const byte HeaderByte_ProjectileID = 1;
    private const byte HeaderByte_Position = 2;
    private const byte HeaderByte_Velocity = 3;
    private const byte HeaderByte_DestroyTimerData = 4;
    private const byte HeaderByte_ParentTrapNetID = 5;
    private const byte HeaderByte_ParentDungeonRoomNetID = 6;
    private const byte HeaderByte_ParentCreatureNetID = 7;
    private const byte HeaderByte_NetID = 8;
    private const byte HeaderByte_FacingWest = 9;
    private const byte HeaderByte_LocalZRotation = 10;
    private const byte HeaderByte_OwnerTimer = 11;
    private const byte HeaderByte_DamageBlob = 12;
    private const byte HeaderByte_ProjectileSizeID = 13;
    private const byte HeaderByte_Boomerang_TargetCreatureNetID = 14;
    private const byte HeaderByte_Boomerang_SpawnPosition = 15;
    private const byte HeaderByte_Boomerang_TimeElapsed = 16;
    private const byte HeaderByte_Boomerang_ProjectileState = 17;
    private const byte HeaderByte_ParentWeaponNetID = 18;
    private const byte HeaderByte_ProjectileSpeed = 19;
    private const byte HeaderByte_OnlyHitCertainFactionID = 20;
    private const byte HeaderByte_ProjectileShieldStruct = 21;
    private const byte HeaderByte_IsBouncy = 22;
    private const byte HeaderByte_Boomerang_AboutFacePositionX = 23;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_ProjectileID);
        writer.Put(id);
        writer.Put(HeaderByte_Position);
        writer.Put(position);
        writer.Put(HeaderByte_Velocity);
        writer.Put(velocity);
        if (destroyTimerData is { IsWorthAddingToWriter: true })
        {
            writer.Put(HeaderByte_DestroyTimerData);
            destroyTimerData.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_ParentTrapNetID, parentTrapNetID);
        writer.Put(HeaderByte_ParentDungeonRoomNetID);
        parentDungeonRoomNetID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_ParentCreatureNetID, parentCreatureNetID);
        writer.Put(HeaderByte_NetID);
        netID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_FacingWest, facingWest);
        writer.Put(HeaderByte_LocalZRotation);
        writer.Put(zRotation);
        if (ownerTimer.HasDuration)
            writer.PutFieldIfSet(HeaderByte_OwnerTimer, ownerTimer);
        writer.Put(HeaderByte_DamageBlob);
        damageBlob.AddBytesToWriter(writer);
        if (sizeID != ProjectileSizeID.Regular)
            writer.PutFieldIfSet(HeaderByte_ProjectileSizeID, sizeID);
        writer.PutFieldIfSet(HeaderByte_Boomerang_TargetCreatureNetID, boomerang_targetCreatureNetID);
        writer.PutFieldIfSet(HeaderByte_Boomerang_SpawnPosition, boomerang_spawnPosition);
        writer.PutFieldIfSet(HeaderByte_Boomerang_TimeElapsed, boomerang_timeElapsed);
        writer.PutFieldIfSet(HeaderByte_Boomerang_ProjectileState, boomerang_projectileState);
        writer.PutFieldIfSet(HeaderByte_ParentWeaponNetID, parentWeaponNetID);
        writer.PutFieldIfSet(HeaderByte_ProjectileSpeed, speed);
        writer.PutFieldIfSet(HeaderByte_OnlyHitCertainFactionID, onlyHitCertainFactionID);
        if (projectileShieldStruct is { } shield)
        {
            writer.Put(HeaderByte_ProjectileShieldStruct);
            shield.AddBytesToWriter(writer);
        }

        if (isBouncy)
            writer.Put(HeaderByte_IsBouncy);
        writer.PutFieldIfSet(HeaderByte_Boomerang_AboutFacePositionX, boomerang_aboutFacePositionX);
        writer.Put(HeaderByte_Stop);
    }

    public ProjectileStruct(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_ProjectileID:
                    id = reader.GetKnown<ProjectileID>();
                    break;
                case HeaderByte_Position:
                    position = reader.GetVector2();
                    break;
                case HeaderByte_Velocity:
                    velocity = reader.GetVector2();
                    break;
                case HeaderByte_DestroyTimerData:
                    destroyTimerData = reader.GetTimerData();
                    break;
                case HeaderByte_ParentTrapNetID:
                    parentTrapNetID = reader.GetNetID();
                    break;
                case HeaderByte_ParentDungeonRoomNetID:
                    parentDungeonRoomNetID = reader.GetNetID();
                    break;
                case HeaderByte_ParentCreatureNetID:
                    parentCreatureNetID = reader.GetNetID();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_FacingWest:
                    facingWest = reader.GetBool();
                    break;
                case HeaderByte_LocalZRotation:
                    zRotation = reader.GetFloat();
                    break;
                case HeaderByte_OwnerTimer:
                    ownerTimer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_DamageBlob:
                    damageBlob = DamageBlob.NewFromReader(reader);
                    break;
                case HeaderByte_ProjectileSizeID:
                    sizeID = reader.GetKey<ProjectileSizeID>();
                    break;
                case HeaderByte_Boomerang_TargetCreatureNetID:
                    boomerang_targetCreatureNetID = reader.GetNetID();
                    break;
                case HeaderByte_Boomerang_SpawnPosition:
                    boomerang_spawnPosition = reader.GetVector2();
                    break;
                case HeaderByte_Boomerang_TimeElapsed:
                    boomerang_timeElapsed = reader.GetFloat();
                    break;
                case HeaderByte_Boomerang_ProjectileState:
                    boomerang_projectileState = reader.GetKnown<BoomerangProjectileState>();
                    break;
                case HeaderByte_ParentWeaponNetID:
                    parentWeaponNetID = reader.GetNetID();
                    break;
                case HeaderByte_ProjectileSpeed:
                    speed = reader.GetKnown<ProjectileSpeed>();
                    break;
                case HeaderByte_OnlyHitCertainFactionID:
                    onlyHitCertainFactionID = reader.GetKnown<FactionID>();
                    break;
                case HeaderByte_ProjectileShieldStruct:
                    projectileShieldStruct = ProjectileShieldStruct.NewFromReader(reader);
                    break;
                case HeaderByte_IsBouncy:
                    isBouncy = true;
                    break;
                case HeaderByte_Boomerang_AboutFacePositionX:
                    boomerang_aboutFacePositionX = reader.GetFloat();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: ProjectileStruct does not have a case for header byte {tag}");
                    break;
            }
        }

        if (id == ProjectileID.Null)
            throw new DamagedDataException("A projectile has no kind.");
    }
}
