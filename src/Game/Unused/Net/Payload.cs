namespace Ironvale.Game.SocketServer;

/// <summary>One room server message. Its data is only deserialized as the type that the reader expects.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class Payload
{
    public PayloadType payloadType;
    public string? extension;
    public string? cmd;
    public byte[]? data;
    public int senderID;
    public int msgCounter;

    public Payload()
    {
    }

    public Payload(PayloadType type, string command, object? argument, string? plugin, int sender = 0, int counter = 0)
    {
        payloadType = type;
        cmd = command;
        data = argument == null ? null : Nrbf.Write(argument);
        extension = plugin;
        senderID = sender;
        msgCounter = counter;
    }

    public byte[] Serialize() => Nrbf.Write(this);

    /// <summary>Throws a format exception if the buffer is not a message.</summary>
    public static Payload GetPayloadFromBuffer(byte[] buffer) => Nrbf.Read<Payload>(buffer);

    /// <summary>Throws a format exception if the data has a different type.</summary>
    public T DeserializeData<T>()
        where T : class =>
        Nrbf.Read<T>(data ?? throw new InvalidDataException($"{cmd} carries nothing"));
}
