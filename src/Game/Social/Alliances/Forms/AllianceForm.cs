/*
 * Edits one AllianceInfo that the create panel and the update screen read through Alliance.
 * Populate copies an existing alliance into the controls, and the setters change a control and its
 * stored value together. The two text fields are the exception: their values are stored when
 * Alliance is read. Validate has to pass before the owner sends the result.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The settings of an alliance, as they are entered when it is founded and when it is changed.</summary>
public sealed class AllianceForm : Behaviour
{
    public const int TROPHY_STEP = 100;

    [Authored] private InputField m_InputField = null!;
    [Authored] private InputField m_DescriptionInputField = null!;
    [Authored] private Image m_Banner = null!;
    [Authored] private Text m_Language = null!;
    [Authored] private Text m_VisibilityText = null!;
    [Authored] private Text m_MinTrophiesText = null!;
    [Authored] private TabButton m_FactionBrask = null!;
    [Authored] private TabButton m_FactionSkarn = null!;
    [Authored] private RectTransform m_ConfirmButton = null!;

    /// <summary>The values as they are shown.</summary>
    public AllianceInfo Alliance
    {
        get
        {
            // Each read stores the trimmed inputs in the same object and returns it. Setters can
            // therefore write through the property, and an object that a caller keeps changes with
            // later edits.
            field.name = m_InputField.Value.Trim();
            field.description = m_DescriptionInputField.Value.Trim();
            return field;
        }
    } = new();

    public InputField NameField => m_InputField;

    public static void OnBannerButtonClicked() => AllianceUIManager.OnBannerEditClicked();

    public static void OnLanguageClicked() => ScreenManager.Get().OpenScreen(ScreenType.ChooseLanguage);

    public void Populate(AllianceInfo alliance)
    {
        m_InputField.Value = alliance.name;
        m_DescriptionInputField.Value = alliance.description;
        SetBanner(alliance.banner);
        SetLanguage(alliance.language);
        // Here visible is 1 for a private alliance, and SetPrivate writes 0 for a public one.
        SetPrivate(alliance.visible == 1);
        SetMinTrophies(alliance.pvpTier);
        SetFaction(AllianceTexts.ToFaction(alliance.faction));
    }

    public void SetBanner(int banner)
    {
        // An unknown banner changes neither the image nor the stored number, so the two stay in
        // step.
        if (AllianceTexts.ShowBanner(m_Banner, banner))
            Alliance.banner = banner;
    }

    public void SetLanguage(int language)
    {
        Alliance.language = language;
        LocUtil.LocalizeAndAssignText(m_Language, LocUtil.GetLanguageKeyFromCode(LocUtil.LanguageIndexToCode(language) ?? ""));
    }

    public void SetFaction(Faction faction)
    {
        Alliance.faction = Factions.FactionToInt(faction);
        (faction == Faction.Skarn ? m_FactionSkarn : m_FactionBrask).Select();
    }

    public void OnVisibilityButtonClicked() => SetPrivate(Alliance.visible != 1);

    /// <summary>
    /// Stops at 0: from 250, three clicks give 150, 50 and 0.
    /// </summary>
    public void OnLessRankClicked() => SetMinTrophies(Math.Max(Alliance.pvpTier - TROPHY_STEP, 0));

    public void OnMoreRankClicked() => SetMinTrophies(Alliance.pvpTier + TROPHY_STEP);

    public void OnBraskClicked() => SetFaction(Faction.Brask);

    public void OnSkarnClicked() => SetFaction(Faction.Skarn);

    /// <summary>Explains the first problem in a tooltip.</summary>
    public bool Validate()
    {
        // The description is checked only if the name passes, since the second call runs only when
        // the first returns null.
        string? problem = FindProblem(Alliance.name, "Text_Alliance_Creation_NeedName_Tooltip")
            ?? FindProblem(Alliance.description, "Text_Alliance_Creation_NeedDescription_Tooltip");
        if (problem != null)
            Refuse(problem);
        return problem == null;
    }

    public void Refuse(string textKey) => Tips.Explain("CANNOT_CREATE_ALLIANCE_", m_ConfirmButton, textKey);

    private static string? FindProblem(string text, string unusableKey)
    {
        // The text is already trimmed, so spaces alone count as empty. An empty text and one such
        // as "A/B" give the field's own key, while a banned word gives a key that both fields
        // share.
        if (text.Length == 0 || AllianceTexts.HasReservedCharacter(text))
            return unusableKey;
        return AllianceTexts.HasBannedWord(text) ? "Text_PLAYER_NameEntry_ErrorBanned" : null;
    }

    private void SetPrivate(bool isPrivate)
    {
        Alliance.visible = isPrivate ? 1 : 0;
        LocUtil.AssignText(m_VisibilityText, AllianceTexts.GetVisibility(isPrivate));
    }

    private void SetMinTrophies(int trophies)
    {
        Alliance.pvpTier = trophies;
        m_MinTrophiesText.Value = Core.Util.FormatNumber(trophies);
    }
}
