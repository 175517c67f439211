/*
 * Collects dialogue rows into conversations by their core ID while the sheet loads, so that
 * GetConversation is a single lookup, with null for an unknown ID.
 */
namespace Ironvale.Rules;

/// <summary>The conversations of the story; the lines of one play in sheet order.</summary>
public sealed class DialogueDB : RowTable<DialogueData>
{
    private readonly Dictionary<string, DialogueConversation> m_Conversations = [];

    public DialogueConversation? GetConversation(string coreID) => m_Conversations.GetValueOrDefault(coreID);

    protected override void OnLoadSheet(List<DialogueData> rows)
    {
        foreach (DialogueData row in rows)
        {
            if (!m_Conversations.TryGetValue(row.m_DialogueCoreID, out DialogueConversation? conversation))
                m_Conversations.Add(row.m_DialogueCoreID, conversation = new DialogueConversation());
            // Rows are appended as they come; m_DialogueStepIndex has no influence on the order.
            conversation.ConversationBlock.Add(row);
        }
    }
}
