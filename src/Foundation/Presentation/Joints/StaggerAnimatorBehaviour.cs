namespace Ironvale.Game;

/// <summary>Gives units that share an animator asset successive values of "Stagger", so that they do not idle in step.</summary>
public sealed class StaggerAnimatorBehaviour : Behaviour
{
    private static readonly NameHash s_Stagger = "Stagger";
    private static readonly Dictionary<int, int> s_StaggerDict = [];

    /// <summary>How many values there are; 0 counts up without end.</summary>
    public int m_Count = 4;

    static StaggerAnimatorBehaviour() => Host.OnReset(s_StaggerDict.Clear);

    public void InitializeMSG() => Stagger();

    protected override void WhenCreated() => Stagger();

    private void Stagger()
    {
        if (Object.GetBelow<Animator>() is not { Asset: { } asset } animator)
            return;
        int counter = s_StaggerDict.GetValueOrDefault(asset.Id, -1) + 1;
        s_StaggerDict[asset.Id] = counter = m_Count > 0 ? counter % m_Count : counter;
        animator.SetInt(s_Stagger, counter);
    }
}
