namespace Ironvale.Server;

/// <summary>Notifies real players of an alliance's decisions about them.</summary>
internal sealed class AllianceMail(Mailbox mailbox, ServerSettings settings)
{
    public const string ACCEPTED = "Text_Mail_Accepted_Body", DECLINED = "Text_Mail_Declined_Body", REMOVED = "Text_Mail_Removed_Body";
    public const string LEADER = "Text_Mail_Leader_Body", REPLACED = "Text_Mail_Replaced_Body";

    /// <summary>The alliance's name is the title.</summary>
    public void Send(Transaction data, string userId, int allianceId, string text, long now)
    {
        if (!SimulatedPlayer.Has(userId))
            mailbox.Send(data, userId, new Letter(AllianceRecords.Find(data, allianceId)!.Name, text) { HasLiteralTitle = true }, now, settings.MailDays);
    }
}
