global using System;
global using System.Collections.Generic;
global using System.IO;
global using System.Linq;
global using System.Numerics;
global using Cindervale.Engine;
global using Callback = System.Action;
