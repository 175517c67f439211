namespace Ironvale.Messages;

/// <summary>The card after a level-up, or unchanged if it was refused.</summary>
public class CardLevelUpResponse : BaseServerResponse
{
    public CardUpdate? unit;
    public GetAchievableListResponse? achievables;
    public long[]? cur;
}
