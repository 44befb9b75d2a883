namespace Cindervale;

/// <summary>Something small that lies about in a room: treasure, keys, remains.</summary>
public partial class GibStruct : NetworkedCinderClass;
