/*
 * Gives plain payloads a generic wire form: WireForms puts and gets the values by their type
 * parameters, from A onwards. Neither the types nor their number travel, so sender and receiver
 * have to use the same construction. A NetID before a byte and a byte before a NetID, for
 * instance, are two different layouts.
 */
namespace Cindervale;

// One to five values, one after another. Their names stand in NetworkStruct.Names.cs; who only sends needs none: Others.Hear(message, new(netID, amount)).

public readonly record struct NetworkStruct<TA>(TA A) : INetworkMessageStruct<NetworkStruct<TA>>
{
    public void AddBytesToWriter(DataWriter writer) => WireForms.Put(writer, A);
    /// <summary>
    /// Put infers its type from the value, but Get has to be told: nothing in its argument names
    /// TA.
    /// </summary>
    public static NetworkStruct<TA> NewFromReader(DataReader reader) => new(WireForms.Get<TA>(reader));
}

public readonly record struct NetworkStruct<TA, TB>(TA A, TB B) : INetworkMessageStruct<NetworkStruct<TA, TB>>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        WireForms.Put(writer, A);
        WireForms.Put(writer, B);
    }

    /// <summary>
    /// C# evaluates arguments from left to right, so A is read before B, as it was written. The
    /// larger forms below rest on the same rule; whoever moves these calls into locals must keep
    /// their order.
    /// </summary>
    public static NetworkStruct<TA, TB> NewFromReader(DataReader reader) => new(WireForms.Get<TA>(reader), WireForms.Get<TB>(reader));
}

public readonly record struct NetworkStruct<TA, TB, TC>(TA A, TB B, TC C) : INetworkMessageStruct<NetworkStruct<TA, TB, TC>>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        WireForms.Put(writer, A);
        WireForms.Put(writer, B);
        WireForms.Put(writer, C);
    }

    public static NetworkStruct<TA, TB, TC> NewFromReader(DataReader reader) =>
        new(WireForms.Get<TA>(reader), WireForms.Get<TB>(reader), WireForms.Get<TC>(reader));
}

public readonly record struct NetworkStruct<TA, TB, TC, TD>(TA A, TB B, TC C, TD D) : INetworkMessageStruct<NetworkStruct<TA, TB, TC, TD>>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        WireForms.Put(writer, A);
        WireForms.Put(writer, B);
        WireForms.Put(writer, C);
        WireForms.Put(writer, D);
    }

    public static NetworkStruct<TA, TB, TC, TD> NewFromReader(DataReader reader) =>
        new(WireForms.Get<TA>(reader), WireForms.Get<TB>(reader), WireForms.Get<TC>(reader), WireForms.Get<TD>(reader));
}

public readonly record struct NetworkStruct<TA, TB, TC, TD, TE>(TA A, TB B, TC C, TD D, TE E) : INetworkMessageStruct<NetworkStruct<TA, TB, TC, TD, TE>>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        WireForms.Put(writer, A);
        WireForms.Put(writer, B);
        WireForms.Put(writer, C);
        WireForms.Put(writer, D);
        WireForms.Put(writer, E);
    }

    public static NetworkStruct<TA, TB, TC, TD, TE> NewFromReader(DataReader reader) =>
        new(WireForms.Get<TA>(reader), WireForms.Get<TB>(reader), WireForms.Get<TC>(reader), WireForms.Get<TD>(reader), WireForms.Get<TE>(reader));
}
