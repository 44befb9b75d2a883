global using System;
global using System.Collections.Generic;
global using System.IO;
global using System.Linq;
global using System.Numerics;
global using System.Text;
global using Cindervale.Engine;
// Our own Action and Task win inside the namespace Cindervale; these are the framework's plain ones.
global using Callback = System.Action;
global using Work = System.Threading.Tasks.Task;
global using static Cindervale.Singletons;
