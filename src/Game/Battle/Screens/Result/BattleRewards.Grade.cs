namespace Ironvale.Game.UI;

/// <summary>The more stars are won, and the higher the enemy's headquarters, the more is made of a victory.</summary>
public sealed partial class BattleRewards
{
    private const int HIGHEST_LEVEL = 20;

    [Authored] private Image m_Band = null!;
    [Authored] private RectTransform m_Word = null!;
    [Authored] private LocalizeText m_WordText = null!;

    /// <summary>For one, two and three stars.</summary>
    [Authored] private Grade[] m_Grades = [];

    /// <summary>Parts of the celebration of three stars, which join in one by one as the levels rise.</summary>
    [Authored] private SceneObject[] m_Festoons = [];

    private void ShowGrade()
    {
        if (!IsVictory)
            return;
        Grade grade = m_Grades[BattleStats.StarsEarned - 1];
        m_Band.Sprite = grade.Band;
        m_WordText.Key = grade.Word;
        m_Word.LocalScale = new Vector3(grade.WordScale, grade.WordScale, 1);
        for (int i = 0; i < m_Festoons.Length; i++)
            m_Festoons[i].Active = OpponentData.Get().GetHQLevel() * (m_Festoons.Length + 1) > (i + 1) * HIGHEST_LEVEL;
    }

    public sealed class Grade
    {
        [Authored] public Sprite? Band { get; private set; }

        [Authored, TextKey] public string Word { get; private set; } = "";

        [Authored] public float WordScale { get; private set; } = 1;
    }
}
