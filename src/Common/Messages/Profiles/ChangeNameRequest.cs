namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_SET_USERNAME"/>.</summary>
public class ChangeNameRequest
{
    public required string newName;
}
