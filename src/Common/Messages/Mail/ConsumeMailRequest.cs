namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.MAIL_CONSUME"/>.</summary>
public class ConsumeMailRequest
{
    public required int id;
    public required string messageType;
}
