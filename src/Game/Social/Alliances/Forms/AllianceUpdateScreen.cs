/*
 * Loads the current alliance into an AllianceForm, then sends the edited settings and closes
 * without waiting for an answer.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Lets officers and the leader change the alliance's settings.</summary>
public sealed class AllianceUpdateScreen : Screen
{
    [Authored] private Text m_RenameCost = null!;
    private string m_CurrentName = "";

    [Authored] public AllianceForm Form { get; private set; } = null!;

    public void Populate(AllianceInfo alliance)
    {
        m_CurrentName = alliance.name;
        Form.Populate(alliance);
        LocUtil.LocalizeAndAssignText(m_RenameCost, "Text_Alliance_RenameCost", DBManager.Tables.GetAllianceRenameCost());
    }

    public void OnUpdateClicked()
    {
        if (!Form.Validate())
            return;
        // The name is compared with the one kept by Populate, so a changed description alone
        // passes an empty newName.
        ServerInterface.AllianceUpdate(Form.Alliance, newName: Form.Alliance.name == m_CurrentName ? "" : Form.Alliance.name);
        Close();
    }
}
