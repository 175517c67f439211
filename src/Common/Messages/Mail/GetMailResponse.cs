/*
 * Separates the player's own mail from global mail; a null list is omitted.
 */
namespace Ironvale.Messages;

public class GetMailResponse<T> : BaseServerResponse
    where T : MailRecord
{
    public T[]? mail_user;
    public T[]? mail_global;
}
