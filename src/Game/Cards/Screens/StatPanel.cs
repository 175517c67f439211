using System.Collections;
using System.Text.RegularExpressions;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows one stat on a card's profile.</summary>
public sealed partial class StatPanel : Behaviour
{
    private const float COUNT_SECONDS = .9f, JUMP_SECONDS = .5f, JUMP_SCALE = 1.25f, WON_SECONDS = 2.8f;

    /// <summary>The last part of the glow, in which the row's colours calm down.</summary>
    private const float FADE_SHARE = .3f;

    private static readonly Color s_Reached = Color.Parse("FFF0A3"), s_WonRow = Color.Parse("58E08F4A");

    private Color m_Row, m_Delta;
    private bool m_IsCounting;
    private SpellStat m_Stat;

    /// <summary>The gain at the next level, and the one that a new level has just brought; null if there is none.</summary>
    private string? m_Gain, m_Won;

    [Authored] public Text? StatName { get; private set; }
    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? StatValue { get; private set; }

    /// <summary>The gain at the next level. While a new level is being celebrated, what it has brought.</summary>
    [Authored] public Text? StatDelta { get; private set; }
    [Authored] public AttributeType Type { get; private set; }

    /// <summary>Compares the stat with that of other cards.</summary>
    [Authored] public HealthBar? Pips { get; private set; }

    public string Value { get; private set; } = "";

    /// <summary>The value and the gain at the next level.</summary>
    public (string Value, string? Gain) Texts => (Value, m_Gain);

    /// <summary>Follows the stat's own description in its tooltip.</summary>
    public string Note { get; set; } = "";

    private SpellStat ShownStat => m_Stat != SpellStat.None ? m_Stat : Type switch
    {
        AttributeType.HP => SpellStat.UnitHealth,
        AttributeType.DPS => SpellStat.Damage,
        AttributeType.Range => SpellStat.UnitRange,
        AttributeType.MoveSpeed => SpellStat.UnitSpeed,
        _ => SpellStat.None,
    };

    public void SetValue(string value)
    {
        if (value == Value)
            return;
        EndCount();
        Value = value;
        LocUtil.AssignText(StatValue, value);
    }

    /// <summary>Counts up to the current value.</summary>
    /// <param name="before">The texts before: a value with as many numbers, and the gain that is now won.</param>
    public void CountFrom((string Value, string? Gain) before)
    {
        EndCount();
        if (before.Value != Value && IsRunning)
            Run(Count(before.Value, before.Gain));
    }

    public void ShowDelta(float gain) => ShowDelta(gain.ToString("+#,0.##", NumberFormat.Spaced));

    public void ShowDelta(string gain)
    {
        m_Gain = gain;
        UpdateDelta();
    }

    /// <param name="share">Of the largest value that any card has; null hides the pips.</param>
    public void ShowPips(float? share)
    {
        Pips!.Object.Active = share != null;
        Pips.Setup();
        Pips.SetPercent(share ?? 0);
    }

    public void HideDelta()
    {
        m_Gain = null;
        UpdateDelta();
    }

    /// <summary>None selects this row's default stat.</summary>
    public void ChangeInfo(SpellStat stat)
    {
        m_Stat = stat;
        Icon!.Sprite = SpriteLoader.GetStatSprite(ShownStat);
        LocUtil.LocalizeAndAssignText(StatName, ShownStat);
    }

    /// <summary>Bound to the row.</summary>
    public void ClickIcon(RectTransform element)
    {
        if (TooltipScreen.Get()?.LargeTip is not { } tip)
            return;
        string name = m_Stat != SpellStat.None ? m_Stat.ToString() : Type.ToString();
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        string description = LocUtil.Localize($"Text_TIP_{name}_Desc");
        if (Note.Length > 0)
            description += "\n" + Note;
        tip.OpenTooltip(Tips.DataOf($"STAT_PANEL_{element.Object.Id}", element, LocUtil.Localize("Text_ENUM_" + name), description));
    }

    protected override void WhenCreated() => (m_Row, m_Delta) = (Get<Image>()!.Color, StatDelta!.Color);

    protected override void WhenDisabled()
    {
        EndCount();
        LocUtil.AssignText(StatValue, Value);
    }

    [GeneratedRegex(@"\d+(?:\s\d{3})*(?:[.,](?<places>\d+))?")]
    private static partial Regex NumberPattern();

    private static string Between(string from, string to, float share)
    {
        MatchCollection numbers = NumberPattern().Matches(from);
        int next = 0;
        return NumberPattern().Replace(to, match =>
        {
            if (!NumberFormat.TryRead(numbers.ElementAtOrDefault(next++)?.Value ?? "", out float start) || !NumberFormat.TryRead(match.Value, out float end))
                return match.Value;
            return NumberFormat.Grouped(Maths.Lerp(start, end, share), match.Groups["places"].Length);
        });
    }

    private void EndCount()
    {
        StopAll();
        m_Won = null;
        UpdateDelta();
        if (!m_IsCounting)
            return;
        m_IsCounting = false;
        LocUtil.AssignText(StatValue, Value);
        Jump(1);
        Glow(0);
    }

    private void UpdateDelta()
    {
        string? gain = m_Won ?? m_Gain;
        StatDelta!.Object.Active = gain != null;
        LocUtil.AssignText(StatDelta, gain ?? "");
    }

    private IEnumerator Count(string from, string? won)
    {
        m_IsCounting = true;
        m_Won = won;
        UpdateDelta();
        for (float time = 0; time < WON_SECONDS; time += Time.RealStep)
        {
            LocUtil.AssignText(StatValue, time < COUNT_SECONDS ? Between(from, Value, time / COUNT_SECONDS) : Value);
            Jump(time / JUMP_SECONDS);
            Glow(Maths.Clamp01((1 - time / WON_SECONDS) / FADE_SHARE));
            yield return null;
        }

        m_IsCounting = false;
        m_Won = null;
        UpdateDelta();
        LocUtil.AssignText(StatValue, Value);
        Glow(0);
    }

    /// <summary>The numbers jump up, and are back when the share reaches 1.</summary>
    private void Jump(float share) =>
        StatValue!.Transform.LocalScale = StatDelta!.Transform.LocalScale =
            new Vector3(Maths.Lerp(JUMP_SCALE, 1, MathF.Pow(2 * Maths.Clamp01(share) - 1, 4)));

    /// <summary>The numbers turn pale yellow and their row green.</summary>
    private void Glow(float share)
    {
        StatValue!.Color = Color.Lerp(Skin.Inks.Text, s_Reached, share);
        StatDelta!.Color = Color.Lerp(m_Delta, s_Reached, share);
        Get<Image>()!.Color = Color.Lerp(m_Row, s_WonRow, share);
    }
}
