/*
 * Shows one banner, keeps its highlight in step with the picker that created it, and hands its
 * number to AllianceUIManager when it is confirmed.
 */
namespace Ironvale.Game;

/// <summary>One banner in the <see cref="AllianceBannerPickerScreen"/>.</summary>
public sealed class AllianceBannerItem : Behaviour
{
    [Authored] private Image m_Banner = null!;
    [Authored] private SceneObject m_Selected = null!;
    private AllianceBannerPickerScreen m_Parent = null!;
    private int m_ID;

    public void Init(AllianceBannerPickerScreen picker, int imageNum)
    {
        m_Parent = picker;
        m_ID = imageNum;
        AllianceTexts.ShowBanner(m_Banner, imageNum);
        Deselect();
    }

    public void Select()
    {
        m_Selected.Active = true;
        // The picker turns off the former item's highlight, so at most one stays lit.
        m_Parent.OnSelection(this);
    }

    public void Deselect() => m_Selected.Active = false;

    public void OnClick() => AllianceUIManager.Get()?.OnBannerSelected(m_ID);
}
