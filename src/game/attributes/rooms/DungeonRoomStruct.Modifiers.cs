/*
 * Keeps the IDs of the modifiers in force in one room and, beside them, the data that some of them
 * rolled. Adding and clearing work on both collections. The questions walk the IDs in turn and
 * look up the shared RoomModifier for each, passing over an ID that has none.
 */
namespace Cindervale;

// What is different in this room. The lambdas are static, so asking makes no garbage: room.HasModifier(static rule => rule.NoHealing)
public partial class DungeonRoomStruct
{
    public int TotalRoomModifiers => roomModifierIDs.Count;
    public bool HasModifier(RoomModifierID id) => roomModifierIDs.Contains(id);

    public bool HasModifier(Predicate<RoomModifier> flag)
    {
        foreach (var modifierID in roomModifierIDs)
        {
            if (RoomModifier.Get(modifierID) is { } modifier && flag(modifier))
                return true;
        }

        return false;
    }

    /// <summary>The first answer that says something: <c>room.FromModifiers(static rule => rule.ForceWeaponID)</c>. The default if there is none.</summary>
    public T? FromModifiers<T>(Func<RoomModifier, T?> question)
    {
        foreach (var modifierID in roomModifierIDs)
        {
            // A default answer counts as no answer and the search goes on: a first rule without a
            // ForceWeaponID is passed over for a second that names a weapon.
            if (RoomModifier.Get(modifierID) is { } modifier && question(modifier) is { } answer && !EqualityComparer<T>.Default.Equals(answer, default))
                return answer;
        }

        return default;
    }

    public bool HealingIsAllowed => !HasModifier(static modifier => modifier.NoHealing);

    /// <summary>How far the room leans, in degrees.</summary>
    public float TiltedAngle
    {
        get
        {
            foreach (var modifierID in roomModifierIDs)
            {
                // Zero means that the rule does not lean the room, so answers of 0 and then -12
                // give -12.
                if (RoomModifier.Get(modifierID)?.GetTiltedAngle(this) is { } angle and not 0f)
                    return angle;
            }

            return 0f;
        }
    }

    public RoomModifierCustomData GetRoomModifierCustomData(RoomModifierID id) =>
        dict_roomModifierCustomDatas.TryGetValue(id, out var data) ? data : RoomModifierCustomData.None;

    public void Dev_SetRoomModifierCustomData(RoomModifierCustomData data) => dict_roomModifierCustomDatas[data.roomModifierID] = data;

    public void ClearRoomModifiers()
    {
        // Both must go together, or data from an earlier draw would still answer for its ID.
        roomModifierIDs.Clear();
        dict_roomModifierCustomDatas.Clear();
    }

    public void AddRoomModifierAndRollCustomData(RoomModifier modifier, SeedFactory seedFactory)
    {
        roomModifierIDs.Add(modifier.ID);
        // Rules that rolled nothing get no entry, and GetRoomModifierCustomData then answers None
        // for them.
        if (modifier.RollCustomData(seedFactory) is { Exists: true } data)
            dict_roomModifierCustomDatas[data.roomModifierID] = data;
    }
}
