// The family of plain payloads: each is named after the types of its fields, in the order in which they travel.
global using NetworkStruct_Byte = Cindervale.NetworkStruct<byte>;
global using NetworkStruct_ByteArray = Cindervale.NetworkStruct<byte[]>;
global using NetworkStruct_Byte_Byte_NetID = Cindervale.NetworkStruct<byte, byte, Cindervale.NetID>;
global using NetworkStruct_Byte_NetID = Cindervale.NetworkStruct<byte, Cindervale.NetID>;
global using NetworkStruct_Byte_Reward = Cindervale.NetworkStruct<byte, Cindervale.Reward>;
global using NetworkStruct_Int_Bool = Cindervale.NetworkStruct<int, bool>;
global using NetworkStruct_Int_Int = Cindervale.NetworkStruct<int, int>;
global using NetworkStruct_JournalPage = Cindervale.NetworkStruct<Cindervale.JournalPage>;
global using NetworkStruct_NetID_Byte = Cindervale.NetworkStruct<Cindervale.NetID, byte>;
global using NetworkStruct_NetID_Byte_Vector2 = Cindervale.NetworkStruct<Cindervale.NetID, byte, System.Numerics.Vector2>;
global using NetworkStruct_NetID_Float = Cindervale.NetworkStruct<Cindervale.NetID, float>;
global using NetworkStruct_NetID_Float_Float_Vector2_Vector2 =
    Cindervale.NetworkStruct<Cindervale.NetID, float, float, System.Numerics.Vector2, System.Numerics.Vector2>;
global using NetworkStruct_NetID_InventoryItemStruct = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.InventoryItemStruct>;
global using NetworkStruct_NetID_NetID = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.NetID>;
global using NetworkStruct_NetID_NetID_Byte = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.NetID, byte>;
global using NetworkStruct_NetID_NetID_NetID = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.NetID, Cindervale.NetID>;
global using NetworkStruct_NetID_NetID_UShort = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.NetID, ushort>;
global using NetworkStruct_NetID_PendingDebuffData = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.PendingDebuffData>;
global using NetworkStruct_NetID_RewardSet = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.RewardSet>;
global using NetworkStruct_NetID_String = Cindervale.NetworkStruct<Cindervale.NetID, string>;
global using NetworkStruct_NetID_UInt = Cindervale.NetworkStruct<Cindervale.NetID, uint>;
global using NetworkStruct_NetID_UInt_Byte = Cindervale.NetworkStruct<Cindervale.NetID, uint, byte>;
global using NetworkStruct_NetID_UInt_Float_Vector2 = Cindervale.NetworkStruct<Cindervale.NetID, uint, float, System.Numerics.Vector2>;
global using NetworkStruct_NetID_UInt_UInt = Cindervale.NetworkStruct<Cindervale.NetID, uint, uint>;
global using NetworkStruct_NetID_UShort = Cindervale.NetworkStruct<Cindervale.NetID, ushort>;
global using NetworkStruct_NetID_UShort_Float = Cindervale.NetworkStruct<Cindervale.NetID, ushort, float>;
global using NetworkStruct_NetID_Vector2 = Cindervale.NetworkStruct<Cindervale.NetID, System.Numerics.Vector2>;
global using NetworkStruct_NetID_Vector2_Bool = Cindervale.NetworkStruct<Cindervale.NetID, System.Numerics.Vector2, bool>;
global using NetworkStruct_NetID_Vector2_Vector2 = Cindervale.NetworkStruct<Cindervale.NetID, System.Numerics.Vector2, System.Numerics.Vector2>;
global using NetworkStruct_UShort = Cindervale.NetworkStruct<ushort>;
global using NetworkStruct_UShort_KittenShelfStruct = Cindervale.NetworkStruct<ushort, Cindervale.KittenShelfStruct>;
global using NetworkStruct_UShort_Vector2 = Cindervale.NetworkStruct<ushort, System.Numerics.Vector2>;

// The same with names that say what they are for.
global using NetworkStruct_CreatureAndUInt = Cindervale.NetworkStruct<Cindervale.NetID, uint>;
global using NetworkStruct_AddItemModifierToItem = Cindervale.NetworkStruct<Cindervale.ItemModifier, Cindervale.NetID, bool>;
global using NetworkStruct_PurchaseFromMerchantSuccess = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.NetID, Cindervale.InventoryItemStruct, bool>;
global using NetworkStruct_ManageCutscene = Cindervale.NetworkStruct<Cindervale.NetID, byte, ushort, Cindervale.NetID, Cindervale.NetID>;
global using NetworkCreatureDirectionStruct = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.Direction>;
global using NetworkCreatureMovementStateStruct = Cindervale.NetworkStruct<Cindervale.NetID, System.Numerics.Vector2, Cindervale.Direction>;
global using NetworkShieldStateStruct = Cindervale.NetworkStruct<Cindervale.NetID, Cindervale.ShieldState>;
