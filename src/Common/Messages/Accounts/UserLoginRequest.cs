namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_LOGIN"/>. Never log it.</summary>
public class UserLoginRequest
{
    public required string userid;
    public required string password;
}
