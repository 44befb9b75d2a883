namespace Cindervale;

/// <summary>Something small that lies about in a room: treasure, keys, souls, remains. Souls and elite orbs have classes of their own.</summary>
public partial class GibStruct(GibID id) : NetworkedCinderClass
{
    public GibID id { get; } = id;

    public Vector2 position; // in the world
    public Vector2 velocity;
    public float angularVelocity;
    public float localRotationZ; // degrees

    /// <summary>Drawn behind the creatures.</summary>
    public bool useLayer_behind;

    public bool isFacingEast;
    public NetID parentDungeonRoomNetID;
    public GibStructType type;

    /// <summary>Whose remains they are, if his kind looks different from others with that body.</summary>
    public CreatureTemplateID victimTemplateID;

    /// <summary>Who dropped it on death; zero for none, and for everything that is not important.</summary>
    public NetID birthingCreatureNetID;

    /// <summary>Who carries it; zero for nobody.</summary>
    public NetID beingHeldByCreatureNetID;

    /// <summary>The centre below is known.</summary>
    public bool positionFixer_usesParentCreatureBodyData;

    /// <summary>The centre of the body from which the piece burst: a place that is surely not inside a wall.</summary>
    public Vector2 positionFixer_parentCreatureBodyCenterPointWorldPosition;

    /// <summary>The run cannot go on without it.</summary>
    public bool isImportant => id.IsImportant();

    public bool IsBeingHeld => beingHeldByCreatureNetID.HasValue;
    public bool WasBirthedByCreature => birthingCreatureNetID.HasValue;
    public bool IsYellowKey => id == GibID.Key_Yellow;
    public bool IsEliteHead => type == GibStructType.EliteHead;

    /// <summary>All players must see the same keys; the rest is everybody's own.</summary>
    public NetIDType AppropriateNetIDType => isImportant ? NetIDType.Master : NetIDType.Temp;

    /// <summary>Whether both records speak of the same piece.</summary>
    public bool IsRoughlySameAs(GibStruct other) => netID == other.netID && id == other.id;
}
