namespace Ironvale.Rules;

/// <summary>The lines of one conversation.</summary>
public sealed class DialogueConversation
{
    public List<DialogueData> ConversationBlock { get; } = [];
}
