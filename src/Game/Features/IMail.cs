/*
 * Takes in mail lists and consume replies, and exposes a message count.
 */
namespace Ironvale.Game;

/// <summary>The player's mail.</summary>
public interface IMail
{
    int MessageCount { get; }

    void OnGetMessages(MailItem[] toUser, MailItem[] toAll);

    void OnMailConsumed(ServerInterface.ConsumeMailResponse reply);
}
