namespace Ironvale.Game;

/// <summary>Base class for components that act when their level is exported.</summary>
public abstract class OnExportLevel : Behaviour
{
    public abstract void ExportLevel();
}
