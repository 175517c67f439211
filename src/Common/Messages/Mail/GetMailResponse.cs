namespace Ironvale.Messages;

public class GetMailResponse<T> : BaseServerResponse
{
    public T[]? mail_user;
    public T[]? mail_global;
}
