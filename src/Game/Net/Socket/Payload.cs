namespace Ironvale.Game.SocketServer;

/// <summary>One message of the room server. What it carries is read only as the type that its reader expects.</summary>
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

    /// <summary>Fails with a format error for anything but a message.</summary>
    public static Payload GetPayloadFromBuffer(byte[] buffer) => Nrbf.Read<Payload>(buffer);

    /// <summary>Fails with a format error when the message carries something else.</summary>
    public T DeserializeData<T>()
        where T : class =>
        Nrbf.Read<T>(data ?? throw new InvalidDataException($"{cmd} carries nothing"));
}
