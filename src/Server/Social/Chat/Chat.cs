using System.Globalization;

namespace Ironvale.Server;

/// <summary>Alliance chat, the only kind of message that clients may publish.</summary>
internal sealed class Chat(DesignTables tables, GameClock clock)
{
    public static Envelope Line(string senderId, string senderName, string line) =>
        Envelope.Of(AllianceChatRecord.MESSAGE_TYPE, new AllianceChatRecord { SenderID = senderId, SenderName = senderName, Message = line });

    /// <summary>
    /// Stores and sends a line under the sender's real name; returns its token. The game repeats a line whose response was lost, which then gets the
    /// token of the first time.
    /// </summary>
    public long Publish(Transaction data, Hub hub, Membership sender, string channel, Envelope message)
    {
        if (message.type != AllianceChatRecord.MESSAGE_TYPE || sender.AllianceId == null || channel != Channels.Alliance(sender.AllianceId))
            throw new Refusal("only chat in your own alliance can be sent");

        string line = Fields.Parse(message.data ?? "").Read<AllianceChatRecord>().Message;
        if (string.IsNullOrWhiteSpace(line)
            || line.Length > AllianceChatRecord.LONGEST_MESSAGE || line.Any(BreaksLine) || tables.BannedWords.ContainsBannedWord(line))
            throw new Refusal("not a line for the chat");
        Envelope stored = Line(sender.UserId, sender.Name, line);
        stored.id = message.id == null ? null : $"{sender.UserId} {message.id}";
        if (stored.id != null && StoredMessages.Find(data, channel, stored.id) is { } known)
            return known;
        Agenda.Change(data, sender.AllianceId.Value, agenda => agenda.NoteLine(sender.Name, line, clock.Now));
        return hub.Send(data, channel, stored, store: true);
    }

    private static bool BreaksLine(char letter) =>
        char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
