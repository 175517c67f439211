namespace Ironvale.Messages;

public class TipUpdate : AchievementUpdate
{
    public float complete_pct;
}
