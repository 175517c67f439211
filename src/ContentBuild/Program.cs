using Ironvale.ContentBuild.Models;

if (args is ["sheet", var name, var path])
    ModelSheet.Save(name, path);
